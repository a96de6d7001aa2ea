import type { GestureResponderEvent } from 'react-native';

let last = { timestamp: 0, pageX: 0, pageY: 0 };

/** Whether a tap is the second half of a double tap. It counts by when the finger came, however late the app hears of it. */
export function isSecondTap({ nativeEvent: { timestamp, pageX, pageY } }: GestureResponderEvent): boolean {
  const isSoon = timestamp - last.timestamp < 400;
  const isNear = Math.hypot(pageX - last.pageX, pageY - last.pageY) < 40;
  last = { timestamp, pageX, pageY };
  return isSoon && isNear;
}
