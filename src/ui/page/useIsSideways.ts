import { useWindowDimensions } from 'react-native';

/**
 * Whether a phone is held sideways. Then the content needs the room of everything else. An upright phone is low, too,
 * while the keyboard is open, but never wide.
 */
export function useIsSideways() {
  const { width, height } = useWindowDimensions();
  return height < 480 && width > 480;
}
