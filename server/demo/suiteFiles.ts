import { emptyPresentation, type FilePermission, type SessionUser } from '@/shared';
import { textSlide } from '@/shared/slideLayouts';

import { at } from '../core/clock';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { principalOf } from '../suiteFiles/access';
import { createFile, starFile, trashFile } from '../suiteFiles/changes';
import { addComment, comments } from '../suiteFiles/comments';
import { richDocFromMarkdown } from '../suiteFiles/convert/richText';
import { cellsOf, workbookOf } from '../suiteFiles/convert/workbook';
import { KINDS, type Kind } from '../suiteFiles/kinds';
import { shareFile } from '../suiteFiles/sharing';
import { saveVersion } from '../suiteFiles/versions';
import { BRASS, CATALOGUE, GLASS, HOLIDAYS, INTERVIEW, MINUTES, STORY } from './writings';

type Thing = {
  kind: Kind;
  title: string;
  body: unknown;
  daysAgo: number;
  by?: string;
  /** Who may do what with it. */
  shared?: Record<string, FilePermission>;
  starred?: boolean;
  trashed?: boolean;
  talk?: Comment[];
};

type Comment = { by: string; body: string; reply?: { by: string; body: string }; resolved?: boolean };

const [NORA, THEO, AMARA, MAYA] = ['owner', 'theo', 'amara', 'maya'];

type Rows = (string | number)[][];
const book = (sheets: Record<string, Rows>) =>
  workbookOf(
    'Workbook',
    Object.entries(sheets).map(([name, rows]) => ({ name, cellData: cellsOf(rows) })),
  );

const deck = (title: string, slides: [notes: string, ...texts: string[]][]) => {
  const {
    slides: [cover],
    ...empty
  } = emptyPresentation(title);
  const made = slides.map(([notes, ...texts], index) => ({ ...textSlide(`Slide ${index + 2}`, texts), notes }));
  return { ...empty, slides: cover ? [cover, ...made] : made };
};

const THINGS: Thing[] = [
  { kind: KINDS.docs, title: 'Care for brass', body: richDocFromMarkdown(BRASS), daysAgo: 30 },
  {
    kind: KINDS.docs,
    title: 'Words for the spring catalogue',
    body: richDocFromMarkdown(CATALOGUE),
    daysAgo: 3,
    starred: true,
  },
  {
    kind: KINDS.docs,
    title: 'Monday meeting',
    body: richDocFromMarkdown(MINUTES),
    daysAgo: 1,
    shared: { [THEO]: 'edit', [AMARA]: 'edit', [MAYA]: 'comment' },
  },
  {
    kind: KINDS.docs,
    title: 'The story of the Harbour pendant',
    body: richDocFromMarkdown(STORY),
    daysAgo: 0,
    shared: { [THEO]: 'edit', [AMARA]: 'comment' },
    starred: true,
    talk: [
      { by: AMARA, body: 'The small one weighs 1.5 kg since we changed the rim.', resolved: true },
      {
        by: THEO,
        body: 'For the left page I would take the pair. The harbour by night is too dark for their paper.',
        reply: { by: NORA, body: 'Agreed. Can you send it to Élodie?' },
      },
    ],
  },
  {
    kind: KINDS.docs,
    title: 'How we photograph glass',
    body: richDocFromMarkdown(GLASS),
    daysAgo: 12,
    by: THEO,
    shared: { [NORA]: 'edit' },
  },
  {
    kind: KINDS.docs,
    title: 'Holidays',
    body: richDocFromMarkdown(HOLIDAYS),
    daysAgo: 40,
    by: AMARA,
    shared: { [NORA]: 'view', [THEO]: 'view' },
  },
  {
    kind: KINDS.docs,
    title: 'Interview with Quiet Rooms',
    body: richDocFromMarkdown(INTERVIEW),
    daysAgo: 2,
    by: MAYA,
    shared: { [NORA]: 'comment' },
  },
  {
    kind: KINDS.docs,
    title: 'Letter about the old prices',
    body: richDocFromMarkdown('Dear customers,'),
    daysAgo: 60,
    trashed: true,
  },

  {
    kind: KINDS.sheets,
    title: 'Autumn fair',
    body: book({
      Budget: [
        ['What', 'Planned', 'Spent', 'Left'],
        ['Stand, 24 m²', 5200, 5200, '=B2-C2'],
        ['Carpet and walls', 900, 1140, '=B3-C3'],
        ['Travel and hotel', 1600, 730, '=B4-C4'],
        ['Lamps to lend', '=Lamps!D6', 0, '=B5-C5'],
        [],
        ['Total', '=SUM(B2:B5)', '=SUM(C2:C5)', '=SUM(D2:D5)'],
      ],
      Lamps: [
        ['Lamp', 'Pieces', 'Cost', 'Sum'],
        ['Harbour pendant', 6, 118, '=B2*C2'],
        ['Meadow table lamp', 8, 92, '=B3*C3'],
        ['Pier wall light', 4, 61, '=B4*C4'],
        [],
        ['Total', '=SUM(B2:B4)', '', '=SUM(D2:D4)'],
      ],
    }),
    daysAgo: 0,
    shared: { [AMARA]: 'edit' },
    starred: true,
  },
  {
    kind: KINDS.sheets,
    title: 'Glass that broke',
    body: book({
      Glass: [
        ['Month', 'Opal', 'Smoked'],
        ['January', 3, 9],
        ['February', 2, 11],
        ['March', 4, 7],
        ['Average', '=AVERAGE(B2:B4)', '=AVERAGE(C2:C4)'],
      ],
    }),
    daysAgo: 3,
  },
  {
    kind: KINDS.sheets,
    title: 'Prices for hotels',
    body: book({
      Prices: [
        ['Lamp', 'One', 'From ten'],
        ['Harbour pendant', 340, '=ROUND(B2*0.9,0)'],
        ['Meadow table lamp', 265, '=ROUND(B3*0.9,0)'],
      ],
    }),
    daysAgo: 8,
    by: AMARA,
    shared: { [NORA]: 'view' },
  },
  {
    kind: KINDS.sheets,
    title: 'Stock of last year',
    body: book({
      Stock: [
        ['Lamp', 'Pieces'],
        ['Pier wall light', 12],
      ],
    }),
    daysAgo: 70,
    trashed: true,
  },

  {
    kind: KINDS.slides,
    title: 'Harbour pendant for Lumen Hotels',
    body: deck('Harbour pendant for Lumen Hotels', [
      [
        'Ask who has stayed in the house in Bristol.',
        'Forty tables, forty lamps',
        'One house in Bristol\nTwo deliveries\nOne person to call',
      ],
      [
        'Dim the room before this one.',
        'Light on the table, not in the eyes',
        'The source sits above the rim\n2700 K, dimmed to a tenth',
      ],
      ['', 'What it costs', '306 per piece from ten pieces\nLonger cords at no extra cost'],
      ['Then stop talking.', 'Shall we hang one for a week?'],
    ]),
    daysAgo: 1,
    shared: { [THEO]: 'edit' },
    starred: true,
  },
  {
    kind: KINDS.slides,
    title: 'Studio evening',
    body: deck('Studio evening', [['', 'Doors open at six', 'Soup at seven\nLights off at eight']]),
    daysAgo: 30,
  },
  {
    kind: KINDS.slides,
    title: 'Light and shadow',
    body: deck('Light and shadow', [['Show the two prints.', 'Shadow draws the form', 'Light only finds it']]),
    daysAgo: 5,
    by: THEO,
    shared: { [NORA]: 'comment' },
  },
];

const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 3_600_000);

export function fillSuiteFiles(org: Org, owner: SessionUser) {
  const person = (name: string) => users(org).where({ email: `${name}@wickford.test` })[0] ?? owner;
  const say = (id: string, { by, body, reply, resolved = false }: Comment) => {
    const { id: commentId } = addComment(org, person(by), id, { anchor: { type: 'document' }, body });
    const stored = comments(org).need(commentId, '');
    const replies = reply ? [{ id: `${commentId}-1`, authorId: person(reply.by).id, body: reply.body }] : [];
    comments(org).put({ ...stored, resolved, replies });
  };
  for (const { kind, title, body, by = NORA, shared = {}, ...thing } of THINGS) {
    const author = person(by);
    const make = () => {
      const { id } = createFile(org, author, kind, { title, [kind.body]: body });
      saveVersion(org, author, kind, id);
      return id;
    };
    const id = at(daysAgo(thing.daysAgo), make);
    for (const [name, permission] of Object.entries(shared))
      shareFile(org, author, kind, id, { principal: principalOf(person(name)), permission });
    if (thing.starred) starFile(org, owner, kind, id, true);
    if (thing.trashed) at(daysAgo(2), () => trashFile(org, author, kind, id));
    for (const comment of thing.talk ?? []) say(id, comment);
  }
}
