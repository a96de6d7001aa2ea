/** Phones take long to take letters apart, and most have no accents. */
const withoutAccents = (text: string) =>
  /[\u0080-\uffff]/.test(text) ? text.normalize('NFD').replace(/[\u0300-\u036f]/g, '') : text;

const plain = (text: string) => withoutAccents(text).toLowerCase();

/** Whether a text holds what somebody types, who may leave out its capitals and accents: "muller" finds Müller. */
export const holds = (text: string, typed: string) => plain(text).includes(plain(typed.trim()));
