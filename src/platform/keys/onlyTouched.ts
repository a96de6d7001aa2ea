/** Takes ground that is tapped beside something out of the order of Tab. Keys have nothing to press there. */
export const onlyTouched: object = { focusable: false };
