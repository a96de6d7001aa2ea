/** Whether the phone itself animates things, in step with the finger. */
export const movesNatively: boolean = true;
