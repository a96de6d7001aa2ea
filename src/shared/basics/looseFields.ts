/** The fields of something that may hold anything, such as what another program has written. */
export type Fields = Record<string, unknown>;

export const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A value as fields, or no fields where it is something else. */
export const asFields = (value: unknown): Fields => (isFields(value) ? value : {});
