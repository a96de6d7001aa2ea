import type { KeyboardEvent } from 'react';

import type * as Phone from './gridKeys';

const STEPS: Record<string, [rows: number, columns: number]> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

/** A table is one stop for keys, however many cells it has. Arrows go from its chosen cell to the next. */
export const gridKeys: typeof Phone.gridKeys = ({ row, column }) => ({
  tabIndex: 0,
  onKeyDown: (event: KeyboardEvent) => {
    const [rows, columns] = STEPS[event.key] ?? [];
    if (rows === undefined || columns === undefined) return;
    event.preventDefault(); // It would scroll.
    const line = event.currentTarget.querySelectorAll('[role=row]:has([role=cell])')[row + rows];
    const cell = line?.querySelectorAll<HTMLElement>('[role=cell]')[column + columns];
    cell?.focus();
    cell?.click();
  },
});

export const cellKeys: typeof Phone.cellKeys = { tabIndex: -1 };
