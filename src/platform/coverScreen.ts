/** On phones, what closes takes taps until it has gone. */
export const coverScreen = (): void => {};
