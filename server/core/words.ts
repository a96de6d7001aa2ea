/** Scripts that put no spaces between their words. */
const UNSPACED =
  /(?!\p{M})[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Thai}\p{sc=Lao}\p{sc=Khmer}\p{sc=Myanmar}]\p{M}*/gu;

/** The words of a text as people would search for them: "invoice2027" is two, and 倉庫 is 倉 and 庫. */
const spelled = (text: string) =>
  text.replace(UNSPACED, ' $& ').replace(/(?<=\p{L})(?=\p{N})|(?<=\p{N})(?=\p{L})/gu, ' ');

/** How much of a text is searchable: some five hundred pages. More would hold everybody up at each save. */
const MOST_TEXT = 1_000_000;

/** The words of a text, as the search keeps them. */
export const findable = (texts: string) => spelled(texts.slice(0, MOST_TEXT));

/** An id as one word, by which the records are found that name it. */
export const idAsWord = (id: string) =>
  id.replaceAll('-', '').replace(/\d/g, (digit) => 'ghijklmnop'.charAt(Number(digit)));

const WORD = /[\p{L}\p{N}][\p{L}\p{N}\p{M}]*/gu;
/** How many words a search may have. Nobody types more, and the database looks for each: "a.b.c" is three. */
const MOST_WORDS = 20;

/** A search for all these words, or words that begin so. Where no blank stands between some, they have to follow each other. */
export function asSearch(words: string) {
  let left = MOST_WORDS;
  const phrases = words
    .replaceAll('\0', '')
    .split(/\s+/)
    .map((phrase) => {
      const parts = spelled(phrase).match(WORD)?.slice(0, left) ?? [];
      left -= parts.length;
      return parts.length > 0 ? `"${parts.join(' ')}"*` : '';
    });
  return phrases.filter(Boolean).join(' ') || '""'; // Punctuation alone is in no word, and so finds nothing.
}
