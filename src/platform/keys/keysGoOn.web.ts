import { useEffect, useState } from 'react';

import { CONTROLS, elementOf, focusOn, keysPlace, placeOf } from './focusPlace.web';
import type * as Phone from './keysGoOn';
import { isDoneByKeys } from './lostFocus.web';

export { isDoneByKeys };

/** Gives the focus back, unless another control has it by then. */
export function focusBack(place?: HTMLElement | null): void {
  if (keysPlace().tabIndex < 0) place?.focus({ preventScroll: true });
}

/** Remembers the element with the focus, and gives the function that returns there. */
export function wayBack(): () => void {
  const place = placeOf(keysPlace());
  return () => focusBack(place.here());
}

/** Gives the focus back itself: the library forgets the place while a dialogue opens, and its row may have gone by then. */
export const useFocusBack: typeof Phone.useFocusBack = () => {
  const [goBack] = useState(wayBack);
  useEffect(() => goBack, [goBack]);
};

/** Selects the text of a field, as Tab does: something that was just added may have a name that only holds its place. */
const selectText = (element: unknown) => element instanceof HTMLInputElement && element.select();

/**
 * Moves the focus only for people who use keys. Others would get a keyboard in their way, or lose the one that they
 * type on.
 */
export const keysGoTo: typeof Phone.keysGoTo = (place) => {
  if (!isDoneByKeys()) return;
  const element = elementOf(place);
  element?.focus();
  selectText(element);
};

/** Moves the focus to the first control. Where there are only words, it goes there only if it would get lost otherwise. */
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
  // A sheet beneath a dialogue that opens does not know of it yet, and would take the focus back.
  const goUnnoticed = (event: Event) => element.closest('[aria-modal]') && event.stopImmediatePropagation();
  window.addEventListener('focus', goUnnoticed, true);
  focusOn(control ?? element);
  window.removeEventListener('focus', goUnnoticed, true);
  selectText(control);
};
