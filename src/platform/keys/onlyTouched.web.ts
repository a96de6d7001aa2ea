import type * as Phone from './onlyTouched';

/**
 * The element has no tabIndex: with any number, a dialogue that opens would put the focus here, where nothing shows or
 * is heard.
 */
export const onlyTouched: typeof Phone.onlyTouched = { tabIndex: null };
