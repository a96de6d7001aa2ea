import type * as Phone from './secondTap';

/** A browser counts the clicks that belong together. */
export const isSecondTap: typeof Phone.isSecondTap = ({ nativeEvent }) =>
  (nativeEvent as unknown as MouseEvent).detail > 1;
