/** On phones, fingers choose an entry. */
export const menuKeys: object = {};

export const listKeys: object = {};
export const entryKeys: object = {};
