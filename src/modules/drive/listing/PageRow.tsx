import type { ReactElement } from 'react';

/** A long page consists of rows, of which only those in sight are drawn. */
export type PageRow = {
  id: string;
  element: ReactElement;
  /** The space above the row. */
  above: number;
};

export const row = (id: string, element: ReactElement, above = 10): PageRow => ({ id, element, above });
