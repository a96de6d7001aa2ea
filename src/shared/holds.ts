const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();

/** Whether a text holds what somebody types, who may leave out its capitals and accents: "muller" finds Müller. */
export const holds = (text: string, typed: string) => plain(text).includes(plain(typed.trim()));
