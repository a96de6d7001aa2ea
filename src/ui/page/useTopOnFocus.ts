import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';

import { isDoneByKeys } from '@/platform/keys/keysGoOn';

/** Scrolls a page to its top whenever somebody comes back to it, and when it shows something else, which the argument names. */
export function useTopOnFocus(content?: string) {
  const view = useRef<ScrollView>(null);
  useFocusEffect(() => {
    const frame = requestAnimationFrame(() => {
      if (!isDoneByKeys()) view.current?.scrollTo({ y: 0, animated: false }); // With keys, the focus stands where it was before.
    });
    return () => cancelAnimationFrame(frame);
  });
  useEffect(() => {
    if (content !== undefined) view.current?.scrollTo({ y: 0, animated: false });
  }, [content]);
  return view;
}
