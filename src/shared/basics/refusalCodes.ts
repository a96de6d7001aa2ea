/** The names of refusals that the app acts on, beside showing them. Older apps know these by their words, which stay. */
export type RefusalCode = 'choose-password';
