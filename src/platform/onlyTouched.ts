/** For ground that is tapped beside something. Keys have nothing to press there. */
export const onlyTouched: object = { focusable: false };
