import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** How much the camera and the round corners take at the sides, when a phone is held sideways. */
export function useSides() {
  const { left, right } = useSafeAreaInsets();
  return { left, right };
}
