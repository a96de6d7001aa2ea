/** On phones, what lay in front before is in front again. */
export const useFocusBack = (): void => {};

/** Phones go to a new screen by themselves. */
export const useFocusHere = (): object => ({});

export const keysBeginHere = (_isHere: boolean): object => ({});
