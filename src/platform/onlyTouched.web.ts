import type * as Phone from './onlyTouched';

/** Any number would let a dialogue that opens put the keys here, where nothing shows or is heard. */
export const onlyTouched: typeof Phone.onlyTouched = { tabIndex: null };
