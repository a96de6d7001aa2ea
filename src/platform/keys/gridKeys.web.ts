import type { FocusEvent, KeyboardEvent } from 'react';

import { focusWhole } from './focusPlace.web';
import type * as Phone from './gridKeys';

const STEPS: Record<string, [rows: number, columns: number]> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

/** Whether a key writes or deletes. Some keyboards need Ctrl and Alt together for a letter. */
const isWriting = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent) =>
  (key.length === 1 || key === 'Backspace' || key === 'Delete') && !metaKey && (altKey || !ctrlKey);

/**
 * The keys of a table, which is one stop for Tab, however many cells it has. Arrows go from its chosen cell to the
 * next. Whoever types there writes the cell anew in the field for its content, and Enter or F2 goes on with what it
 * holds. From the field, Enter leads to the cell below, and Escape back without the change.
 */
export const gridKeys: typeof Phone.gridKeys = ({ row, column }, content) => {
  const cellOf = (table: Element, [rows, columns]: [number, number]) =>
    table.querySelectorAll('[role=row]:has([role=cell])')[row + rows]?.querySelectorAll<HTMLElement>('[role=cell]')[
      column + columns
    ];
  const goTo = (cell?: HTMLElement) => {
    cell?.click(); // The click comes first: a field that loses the focus keeps what was typed.
    focusWhole(cell);
  };

  const write = (table: Element, isNew: boolean) => {
    const field = content.current as unknown as HTMLInputElement | null;
    if (!field || field.readOnly) return;
    field.focus();
    if (isNew) field.select();
    field.onkeydown = (event) => {
      const step = ({ Enter: [1, 0], Escape: [0, 0] } as typeof STEPS)[event.key];
      if (!step || event.isComposing) return;
      event.preventDefault();
      goTo(cellOf(table, step));
    };
    field.onblur = () => {
      field.onkeydown = null;
    };
  };

  return {
    // Screen readers leave the keys to a grid, and not to a table.
    role: 'grid',
    tabIndex: 0,
    onFocus: ({ currentTarget: table, target }: FocusEvent<HTMLElement>) => {
      table.tabIndex = -1; // Otherwise there would be no way back past the table.
      if (target === table) cellOf(table, [0, 0])?.focus();
    },
    onBlur: ({ currentTarget: table }: FocusEvent<HTMLElement>) => {
      table.tabIndex = 0;
    },
    onKeyDownCapture: (event: KeyboardEvent) => {
      const { key, currentTarget: table } = event;
      const step = STEPS[key];
      const isOpening = key === 'Enter' || key === 'F2';
      if (step || isOpening) event.preventDefault(); // Arrows would scroll the page.
      if (isOpening) event.stopPropagation(); // The cell would take the key for a press.
      if (step) goTo(cellOf(table, step));
      else if (isOpening || isWriting(event)) write(table, !isOpening);
    },
  };
};

export const cellKeys: typeof Phone.cellKeys = { tabIndex: -1 };
