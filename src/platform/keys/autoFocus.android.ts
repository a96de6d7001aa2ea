import { useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/** How many milliseconds a sheet takes to get its window. Before that, Android gives a field the focus without a keyboard. */
const OPENING = 150;

export function useAutoFocus(autoFocus = false) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    if (!autoFocus) return;
    const timer = setTimeout(() => field.current?.focus(), OPENING);
    return () => clearTimeout(timer);
  }, [autoFocus]);
  return { ref: field };
}
