import { useFocusEffect } from '@react-navigation/native';
import { useRef } from 'react';
import type { ScrollView } from 'react-native';

/** For a page that whoever comes back to it finds at its top. */
export function useTopOnFocus() {
  const view = useRef<ScrollView>(null);
  useFocusEffect(() => {
    const frame = requestAnimationFrame(() => view.current?.scrollTo({ y: 0, animated: false }));
    return () => cancelAnimationFrame(frame);
  });
  return view;
}
