/** On phones, fingers choose. */
export const choicesKeys = (_columns: number): object => ({});

export const choiceKeys = (_isChosen: boolean): object => ({});
