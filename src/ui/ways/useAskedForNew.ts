import { type NavigationProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';

/** The parameter by which another screen asks for something new, such as an empty form. */
export type AskedForNew = { asksFor?: 'new' };

/** Begins once what another screen asks for: not again when somebody comes back to this one after a reload. */
export function useAskedForNew(begin: () => void) {
  const { setParams } = useNavigation<NavigationProp<{ screen: AskedForNew }, 'screen'>>();
  const { asksFor } = (useRoute().params ?? {}) as AskedForNew;
  const beginNew = useEffectEvent(begin);
  // What somebody types as soon as the screen is there comes after this.
  useLayoutEffect(() => {
    if (!asksFor) return;
    setParams({ asksFor: undefined });
    beginNew();
  }, [asksFor, setParams]);
}
