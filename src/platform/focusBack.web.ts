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
function waitFor(button: HTMLButtonElement) {
  const change = new MutationObserver(() => {
    if (button.disabled) return;
    change.disconnect();
    if (document.activeElement === document.body) focus(button);
  });
  change.observe(button, { attributeFilter: ['disabled'] });
}

const isShown = (element: EventTarget) =>
  element instanceof HTMLElement && element.checkVisibility({ visibilityProperty: true });

/** Where something was pressed and is gone or covered now, the keys go on in what is left around it. */
function goOnAround(gone: HTMLElement, around: EventTarget[]) {
  if (isShown(gone) || document.activeElement !== document.body) return;
  const place = around.find(isShown) as HTMLElement | undefined;
  if (!place || place === document.body) return;
  place.tabIndex = -1;
  place.style.outline = 'none';
  focus(place);
}

document.addEventListener('focusout', (event) => {
  const { target, relatedTarget } = event;
  if (relatedTarget || !(target instanceof HTMLElement)) return;
  if (target instanceof HTMLButtonElement && target.disabled) return waitFor(target);
  const around = event.composedPath();
  requestAnimationFrame(() => goOnAround(target, around));
});
