/** Scripts that put no spaces between their words. */
const UNSPACED =
  /(?!\p{M})[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Thai}\p{sc=Lao}\p{sc=Khmer}\p{sc=Myanmar}]\p{M}*/gu;

/** The words of a text as people would search for them: "invoice2027" is two, and 倉庫 is 倉 and 庫. */
const spelled = (text: string) =>
  text.replace(UNSPACED, ' $& ').replace(/(?<=\p{L})(?=\p{N})|(?<=\p{N})(?=\p{L})/gu, ' ');

/** Some five hundred pages. Whoever writes more, or nothing but signs, would hold everybody up at each save. */
const MOST_TEXT = 1_000_000;

/** A text as its words are kept. */
export const findable = (texts: string) => spelled(texts.slice(0, MOST_TEXT));

/** An id as one word, by which the records are found that name it. */
export const idAsWord = (id: string) =>
  id.replaceAll('-', '').replace(/\d/g, (digit) => 'ghijklmnop'.charAt(Number(digit)));

const isWord = (text: string) => /[\p{L}\p{N}]/u.test(text);
/** Nobody types more, and the database looks for each of them. */
const MOST_WORDS = 20;

/** Asks for all these words, or words that begin so. */
export const asSearch = (words: string) =>
  words
    .split(/\s+/)
    .filter(isWord)
    .slice(0, MOST_WORDS)
    .map((word) => `"${spelled(word.replace(/["\0]/g, '')).trim()}"*`)
    .join(' ');
