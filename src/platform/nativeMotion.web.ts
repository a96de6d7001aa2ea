/** In a browser, scripts move things. */
export const movesNatively: boolean = false;
