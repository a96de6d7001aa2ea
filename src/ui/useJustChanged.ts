import { useSettled } from './useSettled';

/**
 * Whether something has changed under the finger a moment ago: a button asks "really?" now, or the next row has moved
 * up. Buttons that delete take no tap until it settles, so that a double tap deletes no more than one.
 */
export const useJustChanged = (value: unknown) => useSettled(value, 500) !== value;
