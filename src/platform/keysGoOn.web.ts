import { useEffect, useState } from 'react';

import type * as Phone from './keysGoOn';
import { isDoneByKeys } from './lostFocus.web';

/** Unless the keys stand at another control by then. */
export function focusBack(place: Element | null): void {
  const { tabIndex = -1 } = (document.activeElement ?? {}) as Partial<HTMLElement>;
  if (tabIndex < 0) (place as HTMLElement | null)?.focus({ preventScroll: true });
}

/** The library forgets the place while a dialogue opens. */
export const useFocusBack: typeof Phone.useFocusBack = () => {
  const [place] = useState(() => document.activeElement);
  useEffect(() => () => focusBack(place), [place]);
};

/** Who has tapped the button would only get a keyboard in their way, or lose the one that they type on. */
export const keysGoTo: typeof Phone.keysGoTo = (place) => {
  if (isDoneByKeys()) place?.focus();
};

export const keysGoOnHere: typeof Phone.keysGoOnHere = (isHere) => (isHere ? { ref: keysGoTo } : {});

const CONTROLS = ':is(button, input, textarea, [role][tabindex="0"]):not([aria-label=Close], :disabled)';
export const keysGoOnIn: typeof Phone.keysGoOnIn = (content) => {
  const element = content as unknown as HTMLElement | null;
  if (!element || element.contains(document.activeElement) || !isDoneByKeys()) return;
  const control = element.querySelector<HTMLElement>(CONTROLS) ?? element.querySelector('button');
  control?.focus({ preventScroll: true });
};
