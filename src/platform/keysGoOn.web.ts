import { useEffect, useState } from 'react';

import { CONTROLS, elementOf, focusOn, keysPlace, placeOf } from './focusPlace.web';
import type * as Phone from './keysGoOn';
import { isDoneByKeys } from './lostFocus.web';

export { isDoneByKeys };

/** Unless the keys stand at another control by then. */
export function focusBack(place?: HTMLElement | null): void {
  if (keysPlace().tabIndex < 0) place?.focus({ preventScroll: true });
}

/** Remembers where the keys stand, and gives the way back there. */
export function wayBack(): () => void {
  const place = placeOf(keysPlace());
  return () => focusBack(place.here());
}

/** The library forgets the place while a dialogue opens, and its row may have gone by then. */
export const useFocusBack: typeof Phone.useFocusBack = () => {
  const [goBack] = useState(wayBack);
  useEffect(() => goBack, [goBack]);
};

/** What was just added may have a name that only holds its place. Tab selects it, too. */
const selectText = (element: unknown) => element instanceof HTMLInputElement && element.select();

/** Who has tapped the button would only get a keyboard in their way, or lose the one that they type on. */
export const keysGoTo: typeof Phone.keysGoTo = (place) => {
  if (!isDoneByKeys()) return;
  const element = elementOf(place);
  element?.focus();
  selectText(element);
};

/** Where it has nothing but words, only who would lose sight of their place goes there. */
export const keysGoInto: typeof Phone.keysGoInto = (content) => {
  const element = elementOf(content);
  const place = keysPlace();
  if (!element || !isDoneByKeys() || element.contains(place)) return;
  const control =
    element.querySelector<HTMLElement>(`${CONTROLS}:not([tabindex="-1"], [aria-label=Close])`) ??
    element.querySelector<HTMLElement>(CONTROLS);
  const { x, y, width, height } = place.getBoundingClientRect();
  const isInSight = place.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  if (!control && isInSight) return;
  // A sheet beneath a dialogue that opens does not know of it yet, and would take the keys back.
  const goUnnoticed = (event: Event) => element.closest('[aria-modal]') && event.stopImmediatePropagation();
  window.addEventListener('focus', goUnnoticed, true);
  focusOn(control ?? element);
  window.removeEventListener('focus', goUnnoticed, true);
  selectText(control);
};
