import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';

import { isDoneByKeys } from '@/platform/keysGoOn';

/** A page that begins at its top again whenever somebody comes back to it, and when it shows something else: the argument names what. */
export function useTopOnFocus(content?: string) {
  const view = useRef<ScrollView>(null);
  useFocusEffect(() => {
    const frame = requestAnimationFrame(() => {
      if (!isDoneByKeys()) view.current?.scrollTo({ y: 0, animated: false }); // Keys stand where they were before.
    });
    return () => cancelAnimationFrame(frame);
  });
  useEffect(() => {
    if (content !== undefined) view.current?.scrollTo({ y: 0, animated: false });
  }, [content]);
  return view;
}
