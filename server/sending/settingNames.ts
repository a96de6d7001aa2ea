const inSnakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);
const inCamelCase = (name: string) => name.replace(/_[a-z]/g, (letter) => letter.slice(1).toUpperCase());

const renamed = (fields: object, nameOf: (name: string) => string): object =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [nameOf(name), value]));

/** Settings under the names by which they are read: legalName is read as legal_name. */
export const asStored = (patch: object) => renamed(patch, inSnakeCase);
export const asSent = (settings: object) => renamed(settings, inCamelCase);
