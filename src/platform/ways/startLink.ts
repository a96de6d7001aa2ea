/** The token of the link that has opened the app, which leads to a new password. No link opens the app on a phone. */
export const startToken: string | null = null;
