import { useEffect, useState } from 'react';

/** When a dialogue has gone, the keys go on where it was opened. The library forgets that place while it opens. */
export function useFocusBack(): void {
  const [place] = useState(() => document.activeElement);
  useEffect(() => {
    return () => {
      if (document.activeElement === document.body) (place as HTMLElement | null)?.focus({ preventScroll: true });
    };
  }, [place]);
}

const focus = (element: HTMLElement | null) => element?.focus({ preventScroll: true });
/** For the chosen one of many in a dialogue, so that nobody has to step through all that come before. */
export const keysBeginHere = (isHere: boolean): object => (isHere ? { ref: focus } : {});
