/** Letters of Chinese, Japanese, Thai and the like. No blanks separate their words, so each letter counts as one. */
const UNPARTED = '\\u0e00-\\u0eff\\u1000-\\u109f\\u1780-\\u17ff\\u3001-\\u30ff\\u3400-\\u9fff\\uff01-\\uff60';
/** Characters that end a sentence or a bracket. They are no part of the word before them, but the point in "7.20" is. */
const ENDS = '.,;:!?…)\\]}"\'”’»';
const WORD = new RegExp(`\\s+|[${UNPARTED}]|[^\\s${UNPARTED}]*[^\\s${UNPARTED}${ENDS}]|[${ENDS}]+`, 'g');
const MEET = new RegExp(`[^\\s${UNPARTED}]\n[^\\s${UNPARTED}${ENDS}]`);

export const wordsOf = (text: string) => text.match(WORD) ?? [];
/**
 * Joins two texts. Two words meet only where two people have written, or where one has removed what the other one went
 * on with.
 */
export const joinWords = (text: string, next: string) =>
  text + (MEET.test(`${text.slice(-1)}\n${next.charAt(0)}`) ? ' ' : '') + next;

/**
 * Whether several people have written a line anew, each with hardly one of its former words. The little ones that all
 * have in common, such as "in", then join nothing.
 */
export const areAnew = (before: string[], ...after: string[][]) =>
  after.every((words) => {
    const [former, now] = [before.filter((word) => word.trim()), new Set(words)];
    return now.size > 0 && former.filter((word) => now.has(word)).length * 3 < former.length;
  });

/** Two words that people have joined are hardly longer. */
const LONGEST = 100;

/**
 * Finds words that are joined in one text and apart in another one, as when somebody has made one line of two, and tells
 * how to divide them. `least` is how many of the two words have to be known.
 */
export function joinedIn(texts: string[][], least = 2) {
  const counts = texts.map((words) => {
    const count = new Map<string, number>();
    for (const word of words) count.set(word, (count.get(word) ?? 0) + 1);
    return count;
  });
  const isChanged = (word: string) => new Set(counts.map((count) => count.get(word))).size > 1;
  return function divide(word: string): string[] {
    if (word.length > LONGEST || !isChanged(word)) return [word];
    for (let end = 1; end < word.length; end++) {
      const [start, rest] = [word.slice(0, end), word.slice(end)];
      if (Number(isChanged(start)) + Number(isChanged(rest)) >= least) return [...divide(start), ...divide(rest)];
    }
    return [word];
  };
}
