import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import type { View } from 'react-native';

import type * as Phone from './useDescribed';

/** Sets the description on the element itself, since the library does not hand this attribute on. */
export const useDescribed: typeof Phone.useDescribed = (description, ref) => {
  const control = useRef<View>(null);
  useImperativeHandle(ref, () => control.current as View, []);
  useLayoutEffect(() => {
    const element = control.current as unknown as Element | null;
    if (description) element?.setAttribute('aria-description', description);
    else element?.removeAttribute('aria-description');
  }, [description]);
  return { ref: control };
};
