/** What a browser keeps for a page that is reloaded, and for no other one. Nobody reloads an app on a phone. */
export const reloads = {
  read: (): string | null => null,
  write: (_text: string | null): void => {},
};
