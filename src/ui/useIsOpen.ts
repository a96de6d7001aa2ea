import { useNavigation, useRoute } from '@react-navigation/native';

/** Tells whether a screen is still there to be closed: the person may have left it, or only its module. */
export function useIsOpen(): () => boolean {
  const navigation = useNavigation();
  const { key } = useRoute();
  return () => navigation.getState()?.routes.at(-1)?.key === key;
}
