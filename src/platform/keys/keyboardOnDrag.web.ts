import type * as Phone from './keyboardOnDrag';

/** In browsers any scrolling would take the focus from the field, also the step to the next one. */
export const keyboardOnDrag: typeof Phone.keyboardOnDrag = {};
