import { useEffect, useLayoutEffect, useRef, useState } from 'react';

/** When a dialogue has gone, the keys go on where it was opened. The library forgets that place while it opens. */
export function useFocusBack(): void {
  const [place] = useState(() => document.activeElement);
  useEffect(() => {
    return () => {
      if (document.activeElement === document.body) (place as HTMLElement | null)?.focus({ preventScroll: true });
    };
  }, [place]);
}

/** A screen that takes the place of another one, and of what was pressed there, takes the keys, too. */
export function useFocusHere(): object {
  const place = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const isLost = document.activeElement === document.body && navigator.userActivation?.hasBeenActive;
    if (isLost) place.current?.focus({ preventScroll: true });
  }, []);
  return { ref: place, tabIndex: -1 };
}

const focus = (element: HTMLElement | null) => element?.focus({ preventScroll: true });
/** For the chosen one of many in a dialogue, so that nobody has to step through all that come before. */
export const keysBeginHere = (isHere: boolean): object => (isHere ? { ref: focus } : {});

/** A button that is out of use while it works loses the keys. It has them again afterwards, unless the person went on. */
document.addEventListener('focusout', ({ target }) => {
  if (!(target instanceof HTMLButtonElement && target.disabled)) return;
  const change = new MutationObserver(() => {
    if (target.disabled) return;
    change.disconnect();
    if (document.activeElement === document.body) target.focus({ preventScroll: true });
  });
  change.observe(target, { attributeFilter: ['disabled'] });
});
