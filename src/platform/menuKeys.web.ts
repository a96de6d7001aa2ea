import type { KeyboardEvent } from 'react';

import type * as Phone from './menuKeys';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };
const entriesOf = (menu: Element) => [...menu.querySelectorAll<HTMLElement>('[role=menuitem]')];

/** In a menu that has opened, the keys begin at its first entry. Arrows go on from there, and from the last one to the first. */
export const menuKeys: typeof Phone.menuKeys = {
  ref: (menu: Element | null) => menu && entriesOf(menu)[0]?.focus({ preventScroll: true }),
  onKeyDown: (event: KeyboardEvent) => {
    const step = STEPS[event.key];
    if (!step) return;
    event.preventDefault(); // It would scroll.
    const entries = entriesOf(event.currentTarget);
    entries.at((entries.indexOf(document.activeElement as HTMLElement) + step) % entries.length)?.focus();
  },
};
