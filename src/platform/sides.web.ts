import type * as Phone from './sides';

/** In browsers the app stands in a column, far from the sides. */
export const useSides: typeof Phone.useSides = () => ({ left: 0, right: 0 });
