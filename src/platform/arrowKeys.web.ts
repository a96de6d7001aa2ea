import type { KeyboardEvent } from 'react';

import type * as Phone from './arrowKeys';

const STEPS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/** Arrows go from one thing of this role to the next; from outside, they come to the nearest end. */
const arrowsThrough = (role: string) => (event: KeyboardEvent) => {
  const step = STEPS[event.key];
  if (!step) return;
  event.preventDefault(); // It would scroll.
  const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(`[role=${role}]`)];
  const at = entries.findIndex((entry) => entry.contains(document.activeElement));
  (at < 0 ? entries.at(Math.min(step, 0)) : entries[at + step])?.focus();
};

/** In a menu that has opened, the keys begin at its first entry. */
export const menuKeys: typeof Phone.menuKeys = {
  ref: (menu: Element | null) => menu?.querySelector<HTMLElement>('[role=menuitem]')?.focus({ preventScroll: true }),
  onKeyDown: arrowsThrough('menuitem'),
};

/** A long list is one stop for keys, however many groups it has. */
export const listKeys: typeof Phone.listKeys = { tabIndex: 0, onKeyDown: arrowsThrough('group') };
export const entryKeys: typeof Phone.entryKeys = { tabIndex: -1 };
