/** On phones, fingers choose. */
export const menuKeys: object = {};

export const listKeys: object = {};
export const entryKeys: object = {};

export const choicesKeys = (_columns: number): object => ({});
export const choiceKeys = (_isChosen: boolean): object => ({});
