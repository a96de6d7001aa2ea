import type * as Phone from './secondTap';

/** A browser counts the clicks that belong together. A key that presses something brings an event of another kind. */
export const isSecondTap: typeof Phone.isSecondTap = ({ nativeEvent }) =>
  ((nativeEvent as unknown as MouseEvent | undefined)?.detail ?? 0) > 1;
