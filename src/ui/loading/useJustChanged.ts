import { useSettled } from './useSettled';

/**
 * Whether a value has changed a moment ago, such as the next step of an order. Until that settles, its button takes no
 * tap: people who tap again, because nothing seemed to happen, mean the earlier step.
 */
export const useJustChanged = (value: unknown): boolean => useSettled(value, 500) !== value;
