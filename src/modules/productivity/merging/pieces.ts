import { isSame } from '@/shared/basics/isSame';
import { joinedIn, joinWords, wordsOf } from '@/shared/basics/words';
import type { RichNode } from '@/shared/docs';

import { inEach, type States } from './moves';

/** The formatting of a text, such as "bold", by its type: what two people give to the same word, it has once. */
export type Looks = Record<string, NonNullable<RichNode['marks']>[number]>;

/** A part of a word with the same formatting, or something else in a line. It stays the same one when it becomes bold. */
type Part = { id: string; node: RichNode; looks: Looks };

/** A word, or something else in a line. `behind` names the word that it follows without a blank. */
type Word = { id: string; word: Part[]; behind?: string };

/**
 * The beginning of a line, a table or a picture. It names the lists, items and quotes around it, the outermost first,
 * so that a line stays the same one when it becomes an item. `joins` counts how many of them hold the block before it,
 * too.
 */
type Block = { id: string; begins: RichNode; place: { around: RichNode[] }; joins: number; content?: Piece[] };

/** A piece of a text. In a row of them, two people can write in the same line while one of them divides it. */
export type Piece = Word | Block;

const HOLDS_WORDS = new Set(['paragraph', 'heading', 'codeBlock']);
const LISTS = new Set(['bulletList', 'orderedList']);
const SURROUNDS = new Set([...LISTS, 'listItem', 'blockquote']);

function wordsIn({ content = [] }: RichNode): Word[] {
  const words: Word[] = [];
  for (const node of content) {
    const { marks = [], ...bare } = node;
    const looks: Looks = Object.fromEntries(marks.map((mark) => [mark.type, mark]));
    if (!node.text) {
      const id = JSON.stringify(bare);
      words.push({ id, word: [{ id, node: bare, looks }] });
      continue;
    }
    for (const text of wordsOf(node.text)) {
      const part = { id: text, node: { ...bare, text }, looks };
      const last = words.at(-1);
      // A part of a word may be bold, and still belongs to it.
      if (last?.word[0]?.node.text && wordsOf(last.id + text).length === 1) {
        last.id += text;
        last.word.push(part);
      } else words.push({ id: text, word: [part] });
    }
  }
  return words;
}

export function takeApart(nodes: RichNode[]): Piece[] {
  const pieces: Piece[] = [];
  let joins = 0;
  function take(node: RichNode, around: RichNode[]) {
    const { content, ...shell } = node;
    const place = { around };
    if (SURROUNDS.has(node.type) && content?.length) {
      for (const child of content) take(child, [...around, shell]);
    } else if (HOLDS_WORDS.has(node.type)) {
      pieces.push({ id: 'line', begins: shell, place, joins }, ...wordsIn(node));
    } else if (content) {
      pieces.push({ id: node.type, begins: shell, place, joins, content: takeApart(content) });
    } else pieces.push({ id: JSON.stringify(node), begins: node, place, joins });
    joins = around.length;
  }
  for (const node of nodes) take(node, []);
  return pieces;
}

/** Puts other words in the place of each one, also within tables. */
const replaceWords = (pieces: Piece[], replace: (word: Word) => Word[]): Piece[] =>
  pieces.flatMap((piece): Piece[] => {
    if ('word' in piece) return replace(piece);
    return [piece.content ? { ...piece, content: replaceWords(piece.content, replace) } : piece];
  });

const allWords = (pieces: Piece[]): Word[] =>
  pieces.flatMap((piece) => ('word' in piece ? piece : allWords(piece.content ?? [])));

const lettersOf = ({ node, looks }: Part): Part[] =>
  [...(node.text ?? '')].map((letter) => ({ id: letter, node: { ...node, text: letter }, looks }));

/** Divides words that are joined in one state of a text and apart in another one. */
export function divideJoined(states: States<Piece[]>) {
  const divide = joinedIn(states.map((pieces) => allWords(pieces).map(({ id }) => id)));
  return inEach(states, (pieces) =>
    replaceWords(pieces, (piece) => {
      const words = divide(piece.id);
      if (words.length < 2) return [piece];
      const letters = piece.word.flatMap(lettersOf);
      return words.map((id, at) => ({ id, word: letters.splice(0, [...id].length), behind: words[at - 1] }));
    }),
  );
}

/** Divides words into letters where only a part of them is bold for somebody. */
export function divideMixed(states: States<Piece[]>) {
  const mixed = new Set(states.flatMap(allWords).flatMap(({ id, word }) => (word.length > 1 ? id : [])));
  return inEach(states, (pieces) =>
    replaceWords(pieces, (piece) => [mixed.has(piece.id) ? { ...piece, word: piece.word.flatMap(lettersOf) } : piece]),
  );
}

const isAlike = (one: RichNode, other?: RichNode) =>
  one.type === other?.type || (LISTS.has(one.type) && LISTS.has(other?.type ?? ''));

function addWord({ content = [], ...block }: RichNode, { word, behind }: Word): RichNode {
  const nodes = [...content];
  for (const [at, { node: bare, looks }] of word.entries()) {
    const marks = Object.values(looks);
    const node = marks.length > 0 ? { ...bare, marks } : bare;
    const last = nodes.at(-1);
    const text =
      last?.text && node.text && at === 0 && !(behind && last.text.endsWith(behind))
        ? joinWords(last.text, node.text).slice(last.text.length)
        : node.text;
    if (!last?.text || !text || !isSame(last.marks, node.marks)) nodes.push(text ? { ...node, text } : node);
    else nodes[nodes.length - 1] = { ...last, text: last.text + text };
  }
  return { ...block, content: nodes };
}

export function putTogether(pieces: Piece[]): RichNode[] {
  const text: RichNode[] = [];
  /** The lists, items and quotes around the last block, and what each of them holds. */
  let open: { shell: RichNode; inside: RichNode[] }[] = [];
  const here = () => open.at(-1)?.inside ?? text;
  for (const piece of pieces) {
    if ('word' in piece) {
      const last = here().at(-1);
      const line = last && HOLDS_WORDS.has(last.type) ? here().pop() : undefined;
      here().push(addWord(line ?? { type: 'paragraph' }, piece));
      continue;
    }
    const { begins, place, joins, content } = piece;
    const end = open.findIndex(({ shell }, depth) => depth >= joins || !isAlike(shell, place.around[depth]));
    if (end >= 0) open = open.slice(0, end);
    for (const shell of place.around.slice(open.length)) {
      const inside: RichNode[] = [];
      here().push({ ...shell, content: inside });
      open.push({ shell, inside });
    }
    here().push(content ? { ...begins, content: putTogether(content) } : begins);
  }
  return text;
}
