/** A text with its first letter as a capital: "all day" is All day. */
export const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** A state in words: "past_due" is Past Due. */
export const inCapitals = (key: string) =>
  key.replaceAll('_', ' ').replace(/(^|[^\p{L}\p{N}])([\p{L}\p{N}])/gu, (letters) => letters.toUpperCase());
