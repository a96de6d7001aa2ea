import { useFontScale } from '@/platform/useFontScale';

/**
 * The style of words beside something that does not shrink, in a row that wraps: they take the rest of the width, and
 * where large letters leave no room for a whole word, what follows them goes below.
 */
export const useWordRoom = (least = 100) => ({ flex: 1, minWidth: least * useFontScale() });
