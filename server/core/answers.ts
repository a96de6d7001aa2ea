import { holds } from '@/shared/basics/holds';

import { plainText } from './markdown';

/** A question with its answer, written down. */
export const answered = (question: string, answer: string) =>
  `${question}${/[?:.!…]$/.test(question) ? '' : ':'} ${answer}`;

/** Words that make a question and say nothing of what it is about. */
const ASKING = new Set(
  `a an and any are as at be by can could do does for from get give has have how i if in is it its me my need not of on
  or our please should so tell that the their them there these they this to us use want was we what when where which who
  why will with would you your`.split(/\s+/),
);

/** The words that say what a question is about, without the ending of a plural; all its words when none does. */
const keywordsOf = (question: string) => {
  const words = question.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
  const telling = words
    .filter((word) => !ASKING.has(word) && !/^[a-z]$/.test(word))
    .map((word) => word.replace(/(?<=\p{L}{3})s$/u, ''));
  return [...new Set(telling.length > 0 ? telling : words)].slice(0, 20);
};

/**
 * The items that answer a question, the best first: each holds a share of the words that say what it is about.
 * A word counts more the fewer items hold it, and when it stands in the title. `holding` finds the items by a word, so
 * that nothing is read which answers nothing.
 */
export function findAnswers<Item extends { id: string; title: string }>(
  question: string,
  holding: (word: string) => Item[],
  share = 0.5,
): Item[] {
  const keywords = keywordsOf(question);
  const found = new Map<string, { item: Item; words: number; weight: number }>();
  for (const word of keywords) {
    const items = holding(word);
    for (const item of items) {
      const { words, weight } = found.get(item.id) ?? { words: 0, weight: 0 };
      const worth = item.title.toLowerCase().includes(word) ? 2 : 1;
      found.set(item.id, { item, words: words + 1, weight: weight + worth / items.length });
    }
  }
  return [...found.values()]
    .filter(({ words }) => words >= keywords.length * share)
    .sort((one, other) => other.weight - one.weight)
    .map(({ item }) => item);
}

/**
 * The line of a Markdown text that holds most of what a question is about, without its marks. What a heading is about
 * stands beneath it, and where only the title is about it, that is the first line.
 */
export function lineOf(text: string, question: string) {
  const keywords = keywordsOf(question);
  const held = (line = '') => keywords.filter((word) => holds(line, word)).length;
  const lines = text.split('\n').filter((line) => line.trim());
  const best = lines.reduce((index, next, at) => (held(next) > held(lines[index]) ? at : index), -1);
  const isHeading = (next: string) => /^#+ /.test(next);
  const line = lines.slice(Math.max(0, best)).find((next) => !isHeading(next)) ?? lines[best] ?? '';
  const isTask = /^\[[ x]\] /i;
  return plainText(line.trim().slice(0, 1000)).trim().replace(isTask, '').slice(0, 300);
}

const LENGTH = 200;
const PLACES = 50;

/** The first places of a word in a text. So few are enough for an excerpt. */
function placesOf(word: string, text: string) {
  const places: number[] = [];
  for (let at = text.indexOf(word); at >= 0 && places.length < PLACES; at = text.indexOf(word, at + 1)) places.push(at);
  return places;
}

/** The passage of a text that holds most of what a question is about. */
export function excerptOf(text: string, question: string) {
  const plain = text.replace(/\s+/g, ' ').trim();
  const lower = plain.toLowerCase();
  const keywords = keywordsOf(question);
  const passages = keywords
    .flatMap((word) => placesOf(word, lower))
    .map((place) => {
      const start = place < LENGTH / 2 ? 0 : lower.lastIndexOf(' ', place - LENGTH / 4) + 1;
      const passage = lower.slice(start, start + LENGTH);
      return { start, words: keywords.filter((word) => passage.includes(word)).length };
    });
  const { start } = passages.sort((one, other) => other.words - one.words)[0] ?? { start: 0 };
  if (start + LENGTH >= plain.length) return `${start > 0 ? '… ' : ''}${plain.slice(start)}`;
  return `${start > 0 ? '… ' : ''}${plain.slice(start, start + LENGTH).replace(/ [^ ]*$/, '')} …`;
}
