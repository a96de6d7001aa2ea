import { expect, test } from 'vitest';

import type { ChatMessage } from '@/shared/chat';
import type { DirectoryMember } from '@/shared/directory';
import type { SupportTicket } from '@/shared/support';

import { bestTicketLink, linksInNotes, peopleInNotes, significantWords } from './insight';

const notes = (...bodies: string[]) => bodies.map((body) => ({ body }) as ChatMessage);
const directory = ['Nora Wickford', 'Theo Lindqvist', 'Mina Berg', 'Mina Holm', 'Bo', 'Zoë', 'Élodie Noë'].map(
  (fullName): DirectoryMember => ({ id: fullName, email: '', fullName, status: 'active' }),
);
const people = (...bodies: string[]) =>
  peopleInNotes(notes(...bodies), directory, 'Nora Wickford').map(
    ({ name, memberId }) => name + (memberId ? '' : ' ?'),
  );

test.each([
  ['a colleague by the whole name', 'ask theo lindqvist!', ['Theo Lindqvist']],
  ['not inside a longer word', 'theo lindqvists lamp', []],
  ['a colleague whose name ends in an accent', 'zoë, please', ['Zoë']],
  ['a colleague whose name begins with one', 'Lunch with Élodie', ['Élodie Noë']],
  ['not inside a longer word, with an accent or not', 'zoës élodie noël', []],
  ['a colleague by the first name', 'Theo has the key', ['Theo Lindqvist']],
  ['the reader, who opens nothing', 'A lamp for Nora', ['Nora Wickford ?']],
  ['two of the same name, who stay a name', 'With luck, Mina is here', ['Mina ?']],
  ['somebody from outside, by up to three words', 'a chair for Ada Byron King Lovelace', ['Ada Byron King ?']],
  ['everybody once', 'Theo is in. Theo Lindqvist is in. Lunch with Theo', ['Theo Lindqvist']],
  ['no days and no things', 'Open for Monday. Lamp is on', []],
  ['no words without a surrounding that speaks of people', "Berta hasn't called. Waiting forfor Berta, For Berta", []],
  ['nobody whose name is too short', 'Bo', []],
])('the notes name %s', (_, body, names) => expect(people(body)).toEqual(names));

test('a person comes with the sentence that names them, cut where it is long', () => {
  const sentence = (body: string) => peopleInNotes(notes(body), directory)[0]?.subtitle;
  expect(sentence('Rain. The key\n is  with Theo? Yes.')).toBe('is with Theo?');
  expect(sentence(`Theo has ${'x'.repeat(78)}`)).toHaveLength(87);
  expect(sentence(`Theo has ${'x'.repeat(90)}`)).toBe(`Theo has ${'x'.repeat(78)}…`);
});

test('tickets and key words in the notes become links, and deleted notes none', () => {
  const keys = (...bodies: string[]) => linksInNotes(notes(...bodies)).map(({ title, key }) => `${title}/${key}`);
  expect(keys('hd-012, XHD-12 and HD-12', 'our Brass Base')).toEqual([
    'HD-012/hd-012',
    'HD-12/hd-12',
    'Brass base/brass-base',
  ]);
  expect([keys('See Sheets'), keys('see sheets'), keys('the PRICE SHEET')]).toEqual([
    ['Price sheet/price-sheet'],
    [],
    ['Price sheet/price-sheet'],
  ]);
  expect(linksInNotes([{ body: 'HD-1', deletedAt: 'now' } as ChatMessage])).toEqual([]);
});

test('without a ticket named, the one with most words in common is found', () => {
  const ticket = (subject: string, about = {}) =>
    ({ subject, key: '', number: 42, requester: { email: '' }, ...about }) as SupportTicket;
  const best = (body: string, ...tickets: SupportTicket[]) => bestTicketLink(notes(body), tickets);
  const wobbly = ticket('Display stand wobbles', { requester: { email: '', name: ' Mina ' } });
  expect(best('the stand wobbles', ticket('A stand'), wobbly, ticket('stand wobbles'))).toEqual({
    link: { key: 'hd-42', title: 'HD-42', subtitle: 'Help Desk · Display stand wobbles', dest: 'support' },
    requesterName: 'Mina',
  });
  expect([best('the stand', wobbly), best('the stand wobbles, see HD-7', wobbly)]).toEqual([null, null]);
  expect([...significantWords('Those LAMPS, this lamp & épais bass')]).toEqual([
    'those',
    'lamps',
    'lamp',
    'pais',
    'bass',
  ]);
});
