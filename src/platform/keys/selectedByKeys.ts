/** Marks a text that is there to be copied. On phones, a long press selects it. */
export const selectedByKeys: object = {};
