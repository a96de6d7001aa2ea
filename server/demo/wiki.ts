import type { SessionUser } from '@/shared';

import { at } from '../core/clock';
import type { Org } from '../core/store';
import { createNotebook } from '../notes/notebooks';
import { createNote, trashNote } from '../notes/notes';
import { createPage, publishPage } from '../wiki/pages';
import { askWiki, countView, searchWiki } from '../wiki/questions';
import { createSpace } from '../wiki/spaces';
import { daysAgo } from './ago';

type Page = [title: string, body: string, days: number, isPublished?: boolean];

const WORKSHOP: Page[] = [
  [
    'The kiln',
    'Everything about our kiln stands here.\n\nWarm it for two hours, never faster than 150 °C an hour. Before you open it, read [[Gloves and glasses]]. The colours are under [[Opal glass]] and [[Verdigris]].',
    40,
    true,
  ],
  ['Gloves and glasses', 'Long gloves at the kiln, short ones for brass. Glasses always.', 38, true],
  ['Opal glass', 'Opal glass needs 9 minutes more than clear glass, and cools for a whole night.', 3, true],
  ['Testing a new driver', 'Dim it to 5 % and listen. If it hums below 20 %, it goes back.', 1],
];
const OFFICE: Page[] = [
  ['Holidays', 'Everybody has 27 days of holiday a year. Put them into the calendar two weeks before.', 200, true],
  ['First day at Wickford', 'Keys are with Rosa. Lunch is at half past twelve. Then read [[Holidays]].', 60, true],
];

/** What Wickford knows: one space is approved by its owner, one is read by customers, and one page has waited too long. */
export function fillWiki(org: Org, owner: SessionUser, colleague: SessionUser) {
  const fill = (spaceId: string, pages: Page[], writer = owner) => {
    for (const [title, body, days, isPublished] of pages)
      at(daysAgo(days), () => {
        const { id } = createPage(org, writer, { spaceId, title, body });
        if (isPublished) publishPage(org, writer, id, {});
        countView(org, owner, id);
      });
  };
  const space = (name: string, description: string, about: object = {}) =>
    at(daysAgo(210), () => createSpace(org, owner, { name, description, ...about }).id);
  const workshop = space('Workshop', 'How we make lamps, and nobody gets hurt.');
  fill(workshop, WORKSHOP);
  fill(space('Office', 'Days, keys and other habits.'), OFFICE);

  const care = space('Care of lamps', 'Customers read this in the help desk.', { visibility: 'public' });
  fill(care, [['Oiling oak', 'Once a year, with a soft cloth and a little linseed oil.', 20, true]]);
  const safety = space('Safety', 'Nora reads every page before it counts.', { approvalRequired: true });
  fill(safety, [['Lifting glass', 'Two people for everything over 60 cm. Always.', 2, true]], colleague);
  for (const question of ['parking', 'verdigris recipe'])
    at(daysAgo(5), () => searchWiki(org, colleague, { q: question }));
  at(daysAgo(4), () => askWiki(org, colleague, { question: 'How many days of holiday do I have?' }));
}

/** The notes of two people: one keeps lists, the other writes for everybody. */
export function fillNotes(org: Org, owner: SessionUser, colleague: SessionUser) {
  const write = (user: SessionUser, days: number, about: Parameters<typeof createNote>[2]) =>
    at(daysAgo(days), () => createNote(org, user, about));
  const entries = (...texts: string[]) => texts.map((text, index) => ({ id: `${index}`, text, done: index === 0 }));
  write(owner, 9, {
    title: 'Light fair in Oslo',
    body: 'Stand 14, next to the door.\nThe hall opens at 7 for deliveries.',
    pinned: true,
    tags: ['fair'],
    checklist: entries('Book the van', 'Print cards', 'Pack the Opal shades'),
  });
  write(owner, 2, {
    title: 'Names for the floor lamp',
    body: 'Pier? Mast? Lantern is taken.\nAsk Amara what it is called in Accra.',
    tags: ['names'],
  });
  const { id } = write(owner, 30, { title: 'Old price list', body: 'Not valid any more.' });
  at(daysAgo(6), () => trashNote(org, owner, id));
  const notebookId = createNotebook(org, colleague, { name: 'Suppliers', shared: true, color: 'green' }).id;
  write(colleague, 12, {
    notebookId,
    title: 'Glass from Kosta',
    body: 'They need six weeks. Ask for Lena, not for the shop.',
    tags: ['glass'],
  });
}
