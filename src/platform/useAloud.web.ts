/** A browser reads alerts, statuses and the new name of a button aloud by itself. */
export const useAloud = (_text: string | null): void => {};
