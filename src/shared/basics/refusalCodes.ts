/**
 * The names of refusals that the app acts on, beside showing them. Their sentences can be bettered at any time, but apps
 * up to 1.35 know these refusals by the words of that version alone.
 */
export type RefusalCode = 'choose-password';
