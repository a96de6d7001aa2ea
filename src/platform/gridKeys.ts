/** On phones, fingers choose a cell. */
export const gridKeys = (_place: { row: number; column: number }): object => ({});

export const cellKeys: object = {};
