import type * as Phone from './secondTap';

/**
 * Whether a click is the second one of a double click, which browsers count. A key that presses something brings an
 * event of another kind.
 */
export const isSecondTap: typeof Phone.isSecondTap = ({ nativeEvent }) =>
  ((nativeEvent as unknown as MouseEvent | undefined)?.detail ?? 0) > 1;
