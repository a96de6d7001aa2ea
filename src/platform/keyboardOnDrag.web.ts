import type * as Phone from './keyboardOnDrag';

/** There, whatever scrolls would take the focus from the field, such as the step to the next one. */
export const keyboardOnDrag: typeof Phone.keyboardOnDrag = {};
