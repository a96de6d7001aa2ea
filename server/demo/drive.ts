/*
 * Fills an organisation's drive with folders and files that seem to have gathered over three
 * months. fillDrive walks through THINGS in order, sets the clock back to each thing's age and
 * creates it through the drive's own functions, then adds versions, shares, links, stars and a
 * place in the trash. Ids are remembered by name, so a folder must stand before the things inside
 * it. The bytes come from the files folder beside this module, by way of received.
 */
import { readFileSync } from 'node:fs';

import { createFolderSchema, type SessionUser, type ShareRole, shareSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { createFolder, trashNode } from '../drive/changes';
import { openFile, uploadFile, uploadVersion } from '../drive/content';
import { marks } from '../drive/nodes';
import { createPublicLink, shareNode } from '../drive/sharing';
import { daysAgo } from './ago';
import { personAt } from './people';

type Thing = {
  /** The name. One without an extension is a folder's. */
  name: string;
  /**
   * The name of the folder that holds it, which must come earlier in THINGS. A name not met before
   * gives no id, and the thing lands at the top level without an error.
   */
  in?: string;
  daysAgo: number;
  /**
   * The email of the person who makes it; NORA when left out.
   */
  by?: string;
  /** The file's name in files/, where it is another one. */
  file?: string;
  /** How many days ago it was uploaded again. */
  again?: number[];
  /** Who may do what with it; "org" is everybody. */
  shared?: Record<string, ShareRole>;
  linked?: boolean;
  /**
   * The star belongs to the owner handed to fillDrive, whoever made the thing.
   */
  starred?: boolean;
  /** The owner has opened it, and did not make it. */
  opened?: boolean;
  trashed?: boolean;
};

const [NORA, THEO, AMARA] = ['owner@wickford.test', 'theo@wickford.test', 'amara@wickford.test'];

/**
 * Names must be unique across the whole list and not just within a folder, because a second use
 * would overwrite the first one's id. That is why the copies have names of their own and point to
 * the shared content with file.
 */
const THINGS: Thing[] = [
  { name: 'Harbour pendant', daysAgo: 42, shared: { [THEO]: 'editor', [AMARA]: 'viewer' }, starred: true },
  { name: 'Photographs', in: 'Harbour pendant', daysAgo: 41 },
  { name: 'Autumn fair', daysAgo: 35 },
  { name: 'Stand', in: 'Autumn fair', daysAgo: 35 },
  { name: 'Spring catalogue.pdf', daysAgo: 30, linked: true, starred: true },
  { name: 'Labels for the boxes.zip', daysAgo: 30 },
  { name: 'Labels for the stand.zip', in: 'Stand', daysAgo: 29, file: 'Labels for the boxes.zip' },
  { name: 'Workshop', daysAgo: 21 },
  { name: 'Harbour pendant, drawing.pdf', in: 'Harbour pendant', daysAgo: 12 },
  { name: 'Harbour pendant in five minutes.pptx', in: 'Harbour pendant', daysAgo: 8 },
  { name: 'Harbour by night.jpg', in: 'Photographs', daysAgo: 3, by: THEO, opened: true },
  { name: 'Harbour, a pair.jpg', in: 'Photographs', daysAgo: 3, by: THEO, opened: true },
  { name: 'Meadow on the desk.jpg', daysAgo: 3 },
  { name: 'Dimmers.xlsx', in: 'Workshop', daysAgo: 1 },
  { name: 'Offer for Lumen Hotels.docx', in: 'Harbour pendant', daysAgo: 1 },
  { name: 'Price list.csv', daysAgo: 12, again: [1, 0] },
  { name: 'Brief for the winter issue.txt', daysAgo: 0 },

  { name: 'Studio 2', daysAgo: 60, by: THEO, shared: { [NORA]: 'editor' } },
  {
    name: 'Cover, first choice.jpg',
    in: 'Studio 2',
    daysAgo: 1,
    by: THEO,
    file: 'Meadow on the desk.jpg',
    opened: true,
  },
  { name: 'Cover, second choice.jpg', in: 'Studio 2', daysAgo: 1, by: THEO, file: 'Harbour by night.jpg' },
  {
    name: 'Prices with discounts for the autumn fair.csv',
    daysAgo: 4,
    by: AMARA,
    file: 'Price list.csv',
    shared: { [NORA]: 'viewer' },
  },
  { name: 'Notes from Oslo.md', daysAgo: 2, by: AMARA, shared: { org: 'commenter' }, opened: true },

  { name: 'Old labels', daysAgo: 90, trashed: true },
  { name: 'Spring catalogue, draft.pdf', daysAgo: 33, file: 'Spring catalogue.pdf', trashed: true },
];

const TYPES: Record<string, string> = {
  csv: 'text/csv',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  jpg: 'image/jpeg',
  md: 'text/markdown',
  pdf: 'application/pdf',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  txt: 'text/plain',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  zip: 'application/zip',
};

/** A file as if it had just been uploaded. An earlier version of a text lacks its last lines. */
function received(org: Org, { name, file = name }: Thing, missing = 0) {
  // Names hold spaces and commas, so they are encoded to form a valid URL; readFileSync decodes it
  // again.
  const content = readFileSync(new URL(`files/${encodeURIComponent(file)}`, import.meta.url));
  // The check for 0 is needed because slice(0, -0) is slice(0, 0) and would leave an empty file.
  // Cutting goes through a string, which would damage binary content, so again belongs on text
  // files only.
  const bytes = missing > 0 ? Buffer.from(content.toString().split('\n').slice(0, -missing).join('\n')) : content;
  // The type follows the visible name and not the file that is read, so a copy needs the same
  // extension as its source.
  const contentType = TYPES[name.split('.').at(-1) ?? ''] ?? '';
  return { id: org.files.put(bytes), filename: name, contentType, size: bytes.length };
}

export function fillDrive(org: Org, owner: SessionUser) {
  const ids = new Map<string, string>();
  for (const thing of THINGS) {
    const { name, by = NORA, again = [], shared = {} } = thing;
    // A thing without a folder looks up a key that no entry uses, which gives undefined and so the
    // top level.
    const parentId = ids.get(thing.in ?? '');
    const person = personAt(org, by);
    // A dot in the name decides between file and folder, so a folder's name must not contain one.
    const { id } = at(daysAgo(thing.daysAgo), () =>
      name.includes('.')
        ? uploadFile(org, person, received(org, thing, again.length), parentId)
        : createFolder(org, person, accept(createFolderSchema, { name, parentId })),
    );
    ids.set(name, id);
    // Each upload lacks one line fewer than the one before. With again as [1, 0], the first upload
    // 12 days ago lacks two lines, the version of yesterday lacks one, and today's is complete.
    for (const [index, days] of again.entries())
      at(daysAgo(days), () => uploadVersion(org, person, id, received(org, thing, again.length - 1 - index)));
    // Sharing, links, stars and opening run outside the shifted clock, so they happen at the
    // present time.
    for (const [email, role] of Object.entries(shared))
      shareNode(
        org,
        person,
        id,
        accept(shareSchema, email === 'org' ? { type: 'org', role } : { type: 'user', email, role }),
      );
    if (thing.linked) createPublicLink(org, person, id);
    if (thing.starred) marks(org).set(owner, id, { starred: true });
    if (thing.opened) openFile(org, owner, id);
    // Comes last, after everything else that needs the thing in place. The trashed entries are 90
    // and 33 days old; one younger than two days would be trashed before it was made.
    if (thing.trashed) at(daysAgo(2), () => trashNode(org, person, id));
  }
}
