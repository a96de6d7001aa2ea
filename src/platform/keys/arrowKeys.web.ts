import type { KeyboardEvent } from 'react';

import type * as Phone from './arrowKeys';
import { focusWhole } from './focusPlace.web';

/**
 * Moves the focus with the arrow keys from one of these elements to the next, in rows of so many. From outside, it
 * comes to the nearest end.
 */
const arrowsThrough =
  (selector: string, columns = 1) =>
  (event: KeyboardEvent) => {
    const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };
    const step = steps[event.key];
    if (!step || event.altKey) return; // With Alt, the arrow is the browser's Back.
    event.preventDefault(); // The arrow would scroll.
    const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(selector)];
    const at = entries.findIndex((entry) => entry.contains(document.activeElement));
    const end = step < 0 ? entries.length - 1 : 0;
    let to = at < 0 ? end : at + step;
    while (entries[to]?.matches(':disabled, [aria-disabled=true]')) to += step;
    const next = entries[to];
    focusWhole(next);
    if (next?.role === 'radio') next.click(); // What has the focus among radio buttons is what holds.
  };

/** The keys of a menu. When it opens, the focus goes to its first entry. */
export const menuKeys: typeof Phone.menuKeys = {
  ref: (menu: Element | null) => menu?.querySelector<HTMLElement>('[role=menuitem]')?.focus({ preventScroll: true }),
  onKeyDown: arrowsThrough('[role=menuitem]'),
};

/** The keys of a long list, which is one stop for Tab, however many groups it has. */
export const listKeys: typeof Phone.listKeys = { tabIndex: 0, onKeyDown: arrowsThrough('[role=group]') };
export const entryKeys: typeof Phone.entryKeys = { tabIndex: -1 };

/**
 * The keys of choices in rows, such as days or times. They are one stop for Tab, which leads to the chosen one. Arrows
 * choose only among radio buttons: what acts at once, such as a status, is a row of buttons.
 */
export const choicesKeys: typeof Phone.choicesKeys = (columns) => ({
  onKeyDown: arrowsThrough('button, [role=radio], [role=checkbox]', columns),
});
export const choiceKeys: typeof Phone.choiceKeys = (isChosen) => ({ tabIndex: isChosen ? 0 : -1 });
