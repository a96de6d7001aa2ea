import type { KeyboardEvent } from 'react';

import type * as Phone from './arrowKeys';
import { focusWhole } from './focusPlace.web';

/** Arrows go from one of these to the next, in rows of so many; from outside, they come to the nearest end. */
const arrowsThrough =
  (selector: string, columns = 1) =>
  (event: KeyboardEvent) => {
    const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };
    const step = steps[event.key];
    if (!step || event.altKey) return; // With Alt, a browser goes back.
    event.preventDefault(); // It would scroll.
    const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(selector)];
    const at = entries.findIndex((entry) => entry.contains(document.activeElement));
    const end = step < 0 ? entries.length - 1 : 0;
    let to = at < 0 ? end : at + step;
    while (entries[to]?.matches(':disabled')) to += step;
    focusWhole(entries[to]);
  };

/** In a menu that has opened, the keys begin at its first entry. */
export const menuKeys: typeof Phone.menuKeys = {
  ref: (menu: Element | null) => menu?.querySelector<HTMLElement>('[role=menuitem]')?.focus({ preventScroll: true }),
  onKeyDown: arrowsThrough('[role=menuitem]'),
};

/** A long list is one stop for keys, however many groups it has. */
export const listKeys: typeof Phone.listKeys = { tabIndex: 0, onKeyDown: arrowsThrough('[role=group]') };
export const entryKeys: typeof Phone.entryKeys = { tabIndex: -1 };

/** So are days or times in rows, where the keys come to the chosen one. */
export const choicesKeys: typeof Phone.choicesKeys = (columns) => ({
  onKeyDown: arrowsThrough('button, [role=radio], [role=checkbox]', columns),
});
export const choiceKeys: typeof Phone.choiceKeys = (isChosen) => ({ tabIndex: isChosen ? 0 : -1 });
