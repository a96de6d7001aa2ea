import type { FilePermission, SessionUser } from '@/shared';

import { at } from '../core/clock';
import type { Org } from '../core/store';
import { principalOf } from '../suiteFiles/access';
import { createFile, starFile, trashFile } from '../suiteFiles/changes';
import { addComment, comments } from '../suiteFiles/comments';
import { richDocFromMarkdown } from '../suiteFiles/convert/richText';
import { KINDS } from '../suiteFiles/kinds';
import { shareFile } from '../suiteFiles/sharing';
import { saveVersion } from '../suiteFiles/versions';
import { daysAgo } from './ago';
import { DECKS } from './decks';
import { personAt } from './people';
import { TABLES } from './tables';
import { WRITINGS } from './writings';

const [NORA, THEO, AMARA, MAYA] = ['Nora', 'Theo', 'Amara', 'Maya'];

type About = {
  daysAgo: number;
  by?: string;
  /** Who may do what with it. */
  shared?: Record<string, FilePermission>;
  starred?: boolean;
  trashed?: boolean;
};

/** Whose the files are, and since when. What they hold stands beside this file, under the same titles. */
const FILES: Record<string, About> = {
  'Care for brass': { daysAgo: 30 },
  'Words for the spring catalogue': { daysAgo: 3, starred: true },
  'Monday meeting': { daysAgo: 1, shared: { [THEO]: 'edit', [AMARA]: 'edit', [MAYA]: 'comment' } },
  'The story of the Harbour pendant': { daysAgo: 0, shared: { [THEO]: 'edit', [AMARA]: 'comment' }, starred: true },
  'How we photograph glass': { daysAgo: 12, by: THEO, shared: { [NORA]: 'edit' } },
  Holidays: { daysAgo: 40, by: AMARA, shared: { [NORA]: 'view', [THEO]: 'view' } },
  'Interview with Quiet Rooms': { daysAgo: 2, by: MAYA, shared: { [NORA]: 'comment' } },
  'Letter about the old prices': { daysAgo: 60, trashed: true },

  'What the fair costs': { daysAgo: 0, shared: { [AMARA]: 'edit' }, starred: true },
  'Glass that broke': { daysAgo: 3 },
  'Prices for hotels': { daysAgo: 8, by: AMARA, shared: { [NORA]: 'view' } },
  'Stock of last year': { daysAgo: 70, trashed: true },

  'For Lumen Hotels': { daysAgo: 1, shared: { [THEO]: 'edit' }, starred: true },
  'Studio evening': { daysAgo: 30 },
  'Light and shadow': { daysAgo: 5, by: THEO, shared: { [NORA]: 'comment' } },
};

/** About the story of the Harbour pendant. */
const COMMENTS = [
  { by: AMARA, body: 'The small one weighs 1.5 kg since we changed the rim.', resolved: true },
  {
    by: THEO,
    body: 'For the left page I would take the pair. The harbour by night is too dark for their paper.',
    reply: 'Agreed. Can you send it to Élodie?',
  },
];

export function fillSuiteFiles(org: Org, owner: SessionUser) {
  const contents = [
    ...Object.entries(WRITINGS).map(([title, text]) => [KINDS.docs, title, richDocFromMarkdown(text)] as const),
    ...Object.entries(TABLES).map(([title, workbook]) => [KINDS.sheets, title, workbook] as const),
    ...Object.entries(DECKS).map(([title, deck]) => [KINDS.slides, title, deck] as const),
  ];
  for (const [kind, title, body] of contents) {
    const { by = NORA, shared = {}, ...about } = FILES[title] ?? { daysAgo: 0 };
    const author = personAt(org, by);
    const { id } = at(daysAgo(about.daysAgo), () => {
      const file = createFile(org, author, kind, { title, [kind.body]: body });
      saveVersion(org, author, kind, file.id);
      return file;
    });
    for (const [name, permission] of Object.entries(shared))
      shareFile(org, author, kind, id, { principal: principalOf(personAt(org, name)), permission });
    if (about.starred) starFile(org, owner, kind, id, true);
    if (about.trashed) at(daysAgo(2), () => trashFile(org, author, kind, id));
    if (title.startsWith('The story')) discuss(id);
  }

  function discuss(fileId: string) {
    for (const { by, body, reply, resolved = false } of COMMENTS) {
      const { id } = addComment(org, personAt(org, by), fileId, { anchor: { type: 'document' }, body });
      const replies = reply ? [{ id: `${id}-1`, authorId: owner.id, body: reply }] : [];
      comments(org).put({ ...comments(org).need(id, ''), resolved, replies });
    }
  }
}
