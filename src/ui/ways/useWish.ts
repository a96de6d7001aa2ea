import { type NavigationProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';

/** The parameter by which another screen asks for something new, such as an empty form. */
export type Wish = { wish?: 'new' };

/** Fulfils a wish once: it must not come true again when somebody comes back to the screen after a reload. */
export function useWish(fulfil: () => void) {
  const { setParams } = useNavigation<NavigationProp<{ screen: Wish }, 'screen'>>();
  const { wish } = (useRoute().params ?? {}) as Wish;
  const begin = useEffectEvent(fulfil);
  // What somebody types as soon as the screen is there comes after this.
  useLayoutEffect(() => {
    if (!wish) return;
    setParams({ wish: undefined });
    begin();
  }, [wish, setParams]);
}
