/** Does something while no other window of this app does the same. On a phone there is only one. */
export const inOneWindow = (_what: string, act: () => Promise<void>): Promise<void> => act();
