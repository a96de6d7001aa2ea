const MOST_LETTERS = 10;

/** The key of a project's name: "Web shop 2" is WEBSHOP2. */
export const keyFrom = (name: string) =>
  name
    .replace(/[^A-Za-z0-9]/g, '')
    .slice(0, MOST_LETTERS)
    .toUpperCase();

/** A renamed project. Its key follows the name until somebody types one of their own. */
export const renamed = (before: { name: string; key: string }, name: string) => ({
  name,
  key: before.key === '' || before.key === keyFrom(before.name) ? keyFrom(name) : before.key,
});
