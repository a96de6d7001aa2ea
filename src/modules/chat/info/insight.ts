import type { ChatMessage } from '@/shared/chat';
import type { DirectoryMember } from '@/shared/directory';
import type { SupportTicket } from '@/shared/support';

/** Somebody whom the notes of a channel talk about. */
export type ChatNotePerson = {
  key: string;
  name: string;
  /** The sentence of the note that names them. */
  subtitle: string;
  /** The colleague's id, where one can write to them. */
  memberId?: string;
};

/** What the notes of a channel point to. */
export type ChatNoteLink = { key: string; title: string; subtitle: string; dest: 'support' | 'sheets' | 'docs' };

/** Capitalised words that are no names by themselves. */
const NAME_STOP_WORDS = new Set(
  `saturday sunday monday tuesday wednesday thursday friday january february march april may june july august
  september october november december sheets hold one the private done meet draft help desk price counter
  administrator message only you channel notes public direct home older test channels member active nothing unread
  every conversation read showroom general just now enter send about linked suggested members mentions muted files
  shared none yet need more people start group from button next chat open new tidy suggestion archive review lamp bay
  linen shade arrived cracked ship replacement photograph front brass base still not store`.split(/\s+/),
);

/** Words that say nothing of what a text is about. */
const TOPIC_STOP_WORDS = new Set(
  `with from that this have your into onto only just still sheet draft store public notes counter saturday sunday
  monday tuesday wednesday thursday friday there they them been were`.split(/\s+/),
);

const CLIP = 90;
/** Finds what stands as words of their own, with letters of all languages. */
const asWords = (pattern: string, flags: string) => {
  const letter = '[\\p{L}\\p{M}\\p{N}_]';
  return new RegExp(`(?<!${letter})${pattern}(?!${letter})`, `u${flags}`);
};
const NAME = '\\p{Lu}[\\p{Ll}\\p{M}]+';
/** One to three capitalised words that stand side by side. */
const PHRASES = asWords(`${NAME}(?:\\s+${NAME}){0,2}`, 'g');
const TICKET_KEYS = /HD-(\d+)/gi;

function clip(text: string) {
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length <= CLIP ? line : `${line.slice(0, CLIP - 3).trimEnd()}…`;
}

/** The sentence of a note around a word. */
function sentenceAt(note: string, start: number, length: number) {
  const before =
    note
      .slice(0, start)
      .split(/[.!?\n]/)
      .at(-1) ?? '';
  const after = note.slice(start + length).match(/^[^.!?\n]*[.!?]?/)?.[0] ?? '';
  return clip(before + note.slice(start, start + length) + after);
}

const escapeReg = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

const allStop = (phrase: string) =>
  phrase
    .toLowerCase()
    .split(/\s+/)
    .every((word) => NAME_STOP_WORDS.has(word));

const followedBy = (rest: string) => /^ (has|is)(?!\w)/.test(rest);
const precededBy = (beginning: string) => /(^|\W)(for|with) $/.test(beginning);
const contextKeeps = (note: string, start: number, phrase: string) =>
  followedBy(note.slice(start + phrase.length)) || precededBy(note.slice(0, start));

function uniquePrefix(phrase: string, directory: readonly DirectoryMember[]) {
  const begins = ({ fullName = '' }: DirectoryMember) => fullName.trim().toLowerCase().startsWith(phrase.toLowerCase());
  const found = directory.filter(begins);
  return found.length === 1 ? found[0] : undefined;
}

function covered(name: string, id: string | undefined, found: ChatNotePerson[]) {
  const wanted = name.toLowerCase();
  return found.some(({ key, memberId, name: known }) => {
    const other = known.toLowerCase();
    const isSameName = other === wanted || other.startsWith(`${wanted} `) || wanted.startsWith(`${other} `);
    return isSameName || (id !== undefined && (memberId === id || key === id));
  });
}

const bodies = (messages: readonly ChatMessage[]) =>
  messages.flatMap(({ body, deletedAt }) => (deletedAt || !body ? [] : body));

/** People whom notes name: colleagues by their whole names, then everybody else. */
export function peopleInNotes(
  messages: readonly ChatMessage[],
  directory: readonly DirectoryMember[],
  myUserId?: string,
): ChatNotePerson[] {
  const notes = bodies(messages).filter((note) => note.trim());
  const found: ChatNotePerson[] = [];
  const others = (id?: string) => (id === myUserId ? undefined : id);

  for (const { id, fullName = '' } of directory) {
    const name = fullName.trim();
    if (name.length < 3) continue;
    const named = asWords(escapeReg(name), 'i');
    const note = notes.find((text) => named.test(text));
    if (!note || covered(name, others(id), found)) continue;
    const subtitle = sentenceAt(note, note.search(named), name.length);
    found.push({ key: id, name, subtitle, memberId: others(id) });
  }

  for (const note of notes) {
    for (const { 0: phrase, index } of note.matchAll(PHRASES)) {
      if (allStop(phrase) || !contextKeeps(note, index, phrase)) continue;
      const member = uniquePrefix(phrase, directory);
      const name = member?.fullName ?? phrase;
      if (covered(name, member?.id, found)) continue;
      const key = member?.id ?? `name:${phrase.toLowerCase()}`;
      found.push({ key, name, subtitle: sentenceAt(note, index, phrase.length), memberId: others(member?.id) });
    }
  }
  return found;
}

const KEYWORD_LINKS: (ChatNoteLink & { words: RegExp[] })[] = [
  { words: [/price sheet/i, /Sheets/], key: 'price-sheet', title: 'Price sheet', subtitle: 'Sheets', dest: 'sheets' },
  { words: [/brass base/i], key: 'brass-base', title: 'Brass base', subtitle: 'Draft', dest: 'docs' },
];

/** What notes lead to: the tickets that they name, then what their key words stand for. */
export function linksInNotes(messages: readonly ChatMessage[]): ChatNoteLink[] {
  const text = bodies(messages).join('\n');
  const titles = new Set([...text.matchAll(TICKET_KEYS)].map(([, digits]) => `HD-${digits}`));
  return [
    ...[...titles].map(
      (title): ChatNoteLink => ({ key: title.toLowerCase(), title, subtitle: 'Help Desk', dest: 'support' }),
    ),
    ...KEYWORD_LINKS.filter(({ words }) => words.some((word) => word.test(text))).map(({ words, ...link }) => link),
  ];
}

/** The words that say something, those that end in "s" also without it. */
export const significantWords = (text: string) =>
  new Set(
    text
      .toLowerCase()
      .split(/[^a-z0-9]+/)
      .filter((word) => word.length >= 4 && !TOPIC_STOP_WORDS.has(word))
      .flatMap((word) => (word.length > 4 && word.endsWith('s') ? [word, word.slice(0, -1)] : word)),
  );

/** The ticket that shares most words with the notes, where they name none themselves. */
export function bestTicketLink(messages: readonly ChatMessage[], tickets: readonly SupportTicket[]) {
  const text = bodies(messages).join('\n');
  if (/HD-\d/i.test(text)) return null;
  const words = significantWords(text);
  const shared = ({ subject }: SupportTicket) =>
    [...significantWords(subject)].filter((word) => words.has(word)).length;

  let best: SupportTicket | undefined;
  let score = 1;
  for (const ticket of tickets) {
    const words = shared(ticket);
    if (words > score) [best, score] = [ticket, words];
  }
  if (!best) return null;
  const title = best.key || `HD-${best.number}`;
  const link: ChatNoteLink = {
    key: title.toLowerCase(),
    title,
    subtitle: `Help Desk · ${best.subject}`,
    dest: 'support',
  };
  return { link, requesterName: best.requester.name?.trim() || null };
}
