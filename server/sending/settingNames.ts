const inSnakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

/** Settings are changed under other names than they are read by: legalName is read as legal_name. */
export const asStored = (patch: object): object =>
  Object.fromEntries(Object.entries(patch).map(([name, value]) => [inSnakeCase(name), value]));
