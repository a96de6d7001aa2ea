/** Phones move things by themselves, in step with the finger. */
export const movesNatively: boolean = true;
