import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';

/** For a page that whoever comes back to it finds at its top. So does another content, which the key names. */
export function useTopOnFocus(content?: string) {
  const view = useRef<ScrollView>(null);
  useFocusEffect(() => {
    const frame = requestAnimationFrame(() => view.current?.scrollTo({ y: 0, animated: false }));
    return () => cancelAnimationFrame(frame);
  });
  useEffect(() => {
    if (content !== undefined) view.current?.scrollTo({ y: 0, animated: false });
  }, [content]);
  return view;
}
