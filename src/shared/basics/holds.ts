/** A text without accents. Most have none, and to take letters apart takes phones long. */
const withoutAccents = (text: string) =>
  /[\u0080-\uffff]/.test(text) ? text.normalize('NFD').replace(/[\u0300-\u036f]/g, '') : text;

const plain = (text: string) => withoutAccents(text).toLowerCase();

/** Whether a text holds what somebody types. Capitals and accents make no difference: "muller" finds Müller. */
export const holds = (text: string, typed: string) => plain(text).includes(plain(typed.trim()));
