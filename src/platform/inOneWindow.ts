/** Runs something while no other window of this app does the same (a lock). On a phone there is only one window. */
export const inOneWindow = (_what: string, act: () => Promise<void>): Promise<void> => act();
