/** A browser reads an alert aloud by itself. */
export const useAloud = (_text: string | null): void => {};
