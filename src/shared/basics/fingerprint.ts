import { isFields } from './looseFields';

/** Texts that say that there is nothing: as such, as a message and as JSON. */
const EMPTY_TEXTS: unknown[] = ['', '<p></p>', '[]', '{}'];

/** Whether a field holds nothing: it is missing, null or empty, however a form or a record writes that. */
const isNothing = (value: unknown) => (Array.isArray(value) ? value.length === 0 : EMPTY_TEXTS.includes(value ?? ''));

/** Sorts the fields of a record by their names, and leaves out empty ones. */
const inOrder = (_: string, value: unknown) =>
  isFields(value)
    ? Object.fromEntries(
        Object.entries(value)
          .filter(([, field]) => !isNothing(field))
          .sort(([a], [b]) => (a < b ? -1 : 1)),
      )
    : value;

/**
 * A short text that tells whether two values hold the same (a hash), so that a large one need not be sent to compare
 * it. It keeps no secret.
 */
export function fingerprint(value: unknown): string {
  if (isNothing(value)) return '';
  let [one, other] = [0x811c9dc5, 0x9e3779b9];
  for (const character of JSON.stringify(value, inOrder)) {
    const code = character.codePointAt(0) ?? 0;
    one = Math.imul(one ^ code, 0x01000193);
    other = Math.imul(other + code, 0x85ebca6b) ^ (other >>> 13);
  }
  return [one, other].map((half) => (half >>> 0).toString(36)).join('');
}
