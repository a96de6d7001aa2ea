import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { type FocusPlace, keysPlace, placeOf } from '@/platform/keys/focusPlace.web';

type Props = {
  /** What a screen reader says when the focus arrives there. Without it, some read all that is in it. */
  name?: string;
  isInFront: boolean;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * One of several layers upon each other. Keys and screen readers reach the one in front alone. The focus goes there
 * with the person, and finds its place again when they come back.
 */
export function Layer({ name, isInFront, style, children }: Props) {
  const layer = useRef<View & HTMLElement>(null);
  const place = useRef<FocusPlace>(null);

  useLayoutEffect(() => {
    const element = layer.current;
    const holdsFocus = () => element?.contains(document.activeElement);
    if (!element || !isInFront) return;
    // On a page that has just opened nobody has a focus yet, and looking for it would slow the start down.
    if (navigator.userActivation?.hasBeenActive && !holdsFocus()) {
      const goal = place.current?.here();
      (goal && element.contains(goal) ? goal : element).focus({ preventScroll: true });
    }
    return () => {
      if (holdsFocus()) place.current = placeOf(keysPlace());
    };
  }, [isInFront]);

  const reach: object = { inert: !isInFront, tabIndex: -1, ...(name && { role: 'region', 'aria-label': name }) };
  return (
    <View ref={layer} style={[{ outlineWidth: 0 }, style]} {...reach}>
      {children}
    </View>
  );
}
