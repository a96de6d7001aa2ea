import { useEffect, useState } from 'react';

const focus = (element: HTMLElement | null) => element?.focus({ preventScroll: true });

/** When what has opened is gone, the keys go on where it was opened, unless they stand at another control by then. */
export function focusBack(place: Element | null): void {
  const { tabIndex = -1 } = (document.activeElement ?? {}) as Partial<HTMLElement>;
  if (tabIndex < 0) focus(place as HTMLElement | null);
}

/** So for a dialogue. The library forgets the place while it opens. */
export function useFocusBack(): void {
  const [place] = useState(() => document.activeElement);
  useEffect(() => () => focusBack(place), [place]);
}

/** For the chosen one of many in a dialogue, so that nobody has to step through all that come before. */
export const keysBeginHere = (isHere: boolean): object => (isHere ? { ref: focus } : {});
