import { useEffect, useState } from 'react';

import type * as Phone from './focusBack';
import { isDoneByKeys } from './lostFocus.web';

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

const CONTROLS = ':is(button, input, textarea, [role][tabindex="0"]):not([aria-label=Close], :disabled)';
/** Whoever opens a dialogue by keys begins at its first control, and not at its way out. A finger wants no keyboard yet. */
export const keysBeginIn: typeof Phone.keysBeginIn = (content) => {
  const element = content as unknown as HTMLElement | null;
  if (!element || element.contains(document.activeElement) || !isDoneByKeys()) return;
  focus(element.querySelector(CONTROLS) ?? element.querySelector('button'));
};
