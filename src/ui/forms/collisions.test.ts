import { afterEach, expect, test, vi } from 'vitest';

import { asFields } from '@/shared/basics/looseFields';
import { choose } from '@/ui/dialogs/dialogs';
import { queryClient } from '@/ui/loading/queryClient';

import { settle } from './collisions';
import { whatChanged } from './whatChanged';

vi.mock('@/ui/dialogs/dialogs', () => ({ choose: vi.fn() }));
vi.mock('@/ui/lists/useMembers', () => ({ loadMembers: vi.fn() }));
const asked = vi.mocked(choose);
afterEach(() => void asked.mockReset());

const letter = (html: string) => ({ type: 'send', subject: 'Welcome', html });
const steps = (...all: object[]) => JSON.stringify({ steps: all });

test.each([
  ['a choice', { stageLabel: 'New' }, { stageLabel: 'Won' }, 'stageLabel: Won'],
  ['what is gone', { dueDate: '2027-03-31' }, { dueDate: null }, 'dueDate: Nothing'],
  [
    'a word within a letter of a flow',
    { definitionJson: steps({ type: 'wait', hours: 1 }, letter('<p>Good that you are here.</p>')) },
    { definitionJson: steps({ type: 'wait', hours: 1 }, letter('<p>Sad that you are here.</p>')) },
    'Message: Sad that you are here.',
  ],
  [
    'an entry that was added',
    { variants: [{ id: 'a', title: 'Brass' }] },
    {
      variants: [
        { id: 'b', title: 'Slate' },
        { id: 'a', title: 'Brass' },
      ],
    },
    'variants: Slate',
  ],
  [
    'no more than somebody reads',
    { a: 1, b: 1, c: 1, d: 1, e: 1, f: 1 },
    { a: 2, b: 2, c: 2, d: 2, e: 2, f: 2 },
    'a: 2\nb: 2\nc: 2\nd: 2\nAnd 2 more',
  ],
])('a refused step tells what has changed: %s', async (_, before, now, told) => {
  const changed = Object.entries(now).map(([name, value]) => ({
    name,
    label: name,
    now: value,
    before: asFields(before)[name],
  }));
  expect(await whatChanged(changed, '/marketing/automations')).toBe(told);
});

const page = (title: string, ...labels: string[]) => ({
  id: 'p',
  title,
  fields: labels.map((label) => ({ id: label.charAt(0), label })),
});

const flow = (...steps: string[]) => JSON.stringify({ steps: steps.map((type) => ({ type })) });

test.each([
  ['lists', { tags: ['a', 'b'] }, { tags: ['b', 'x'] }, { tags: ['a', 'b', 'c'] }, { tags: ['b', 'x', 'c'] }],
  [
    'paragraphs',
    { text: 'One\n\nTwo\n\nThree' },
    { text: 'One\n\nTwo\n\nThree by them' },
    { text: 'One by me\n\nTwo\n\nThree' },
    { text: 'One by me\n\nTwo\n\nThree by them' },
  ],
  [
    'questions of a form',
    { pages: [page('Lamp', 'a', 'b', 'c', 'd')] },
    { pages: [page('Lamps', 'a', 'b by them', 'd', 'f by them')] },
    { pages: [page('Lamp', 'a by me', 'b', 'c', 'e by me'), { id: 'mine' }] },
    { pages: [page('Lamps', 'a by me', 'b by them', 'f by them', 'e by me'), { id: 'mine' }] },
  ],
  [
    'lists that one has put into another order',
    { tags: ['a', 'b', 'c'] },
    { tags: ['a', 'b', 'c', 'x'] },
    { tags: ['c', 'a', 'b'] },
    { tags: ['c', 'a', 'b', 'x'] },
  ],
  [
    'questions that have got the same key',
    { questions: [] },
    { questions: [{ key: 'q1', label: 'Which lamp?' }] },
    { questions: [{ key: 'q1', label: 'Which room?' }] },
    {
      questions: [
        { key: 'q1', label: 'Which lamp?' },
        { key: 'q1-2', label: 'Which room?' },
      ],
    },
  ],
  [
    'steps side by side',
    {
      steps: [
        { type: 'wait', hours: 16 },
        { type: 'send', subject: 'Hi', html: 'Hi' },
      ],
    },
    {
      steps: [
        { type: 'wait', hours: 48 },
        { type: 'send', subject: 'Hi', html: 'Hello' },
      ],
    },
    { steps: [{ type: 'wait', hours: 16 }, { type: 'send', subject: 'Welcome', html: 'Hi' }, { type: 'branch' }] },
    { steps: [{ type: 'wait', hours: 48 }, { type: 'send', subject: 'Welcome', html: 'Hello' }, { type: 'branch' }] },
  ],
  [
    'lines beside one that is gone',
    { text: 'One\nTwo\n' },
    { text: 'Two\n' },
    { text: 'One\nTwo\nIII' },
    { text: 'Two\nIII' },
  ],
  ['lines at the end', { text: 'One\n' }, { text: 'One\nTwo' }, { text: 'One\nII' }, { text: 'One\nTwo\nII' }],
  [
    'steps of a flow',
    { definitionJson: flow('send', 'wait', 'send') },
    { definitionJson: flow('send', 'wait', 'send', 'branch') },
    { definitionJson: flow('send', 'webhook', 'send') },
    { definitionJson: flow('send', 'webhook', 'send', 'branch') },
  ],
])('%s that two people have changed hold the changes of both', async (_, before, theirs, own, both) => {
  expect(await settle({ before, theirs, own })).toEqual(both);
  expect(asked).not.toHaveBeenCalled();
});

test('at the same place the person reads both versions and chooses, or goes on writing', async () => {
  const collision = {
    before: { supportEmail: 'a@b.test', body: 'One\nTwo' },
    theirs: { supportEmail: 'b@b.test', body: 'One\n2' },
    own: { supportEmail: 'c@b.test', body: 'One\nII', name: 'Fern' },
  };
  asked.mockResolvedValueOnce('Take the other').mockResolvedValueOnce('Keep mine');
  expect(await settle(collision)).toEqual({ supportEmail: 'b@b.test', body: 'One\nII' });
  expect(asked).toHaveBeenCalledWith(
    '“Support email” has changed elsewhere meanwhile',
    'There now:\nb@b.test\n\nYours:\nc@b.test',
    ['Keep mine', 'Take the other'],
  );
  asked.mockResolvedValueOnce(null);
  expect(await settle(collision)).toBeNull();
});

test('fields that say one thing together are asked about once', async () => {
  asked.mockResolvedValue('Take the other');
  const [before, theirs, own] = [
    { startAt: '2027-03-03T09:00', endAt: '2027-03-03T10:00' },
    { startAt: '2027-03-09T17:00', endAt: '2027-03-09T18:00' },
    { startAt: '2027-03-03T08:00', endAt: '2027-03-03T09:30' },
  ];
  expect(await settle({ before, theirs, own, path: '/calendar/events/1' })).toEqual(theirs);
  expect(asked.mock.calls.map(([title]) => title)).toEqual(['“Starts” and “Ends” have changed elsewhere meanwhile']);
});

test('what would read the same is shown as it was typed', async () => {
  asked.mockResolvedValue('Keep mine');
  const link = (to: string) => `<p>Our <a href="https://${to}.test">lamps</a></p>`;
  await settle({ before: { html: link('old') }, theirs: { html: link('fern') }, own: { html: link('opal') } });
  expect(asked.mock.calls[0]?.[1]).toMatch(/There now:.*https:\/\/fern.*Yours:.*https:\/\/opal/s);
});

const rosa = '0aff9729-ca45-4610-93c3-6a4e2f2cab3c';
const weekly = (start: string) => [{ weekday: 1, ranges: [{ start, end: '17:00' }] }];
const filler = 'and so on '.repeat(20);

test.each([
  ['amounts', 'amountCents', [1000, 99900, 123450], 'Amount', '999', '1234.50'],
  ['people', 'ownerId', [null, rosa, `${rosa.slice(0, -1)}d`], 'Owner', 'Rosa Delgado', 'What you have chosen'],
  [
    'times',
    'weekly',
    [weekly('09:00'), weekly('08:00'), weekly('10:00')],
    'Hours” of “Monday',
    '08:00 – 17:00',
    '10:00 – 17:00',
  ],
  ['stages', 'stageKey', ['new', 'won', 'lost'], 'Stage', 'Closed won', 'Lost'],
  [
    'conditions',
    'conditions',
    [
      [{ field: 'priority', op: 'eq', value: 'low' }],
      [{ field: 'status', op: 'neq', value: 'done' }],
      [{ field: 'priority', op: 'eq', value: 'chore' }],
    ],
    'Conditions',
    'Status is not Done',
    'Priority is Chore',
  ],
  [
    'triggers',
    'trigger',
    [
      { type: 'item_created', config: {} },
      { type: 'scheduled', config: { schedule: 'due_today' } },
      { type: 'item_status_changed', config: { toCategory: 'done' } },
    ],
    'When',
    'Scheduled – Due today',
    'Status changed – Done',
  ],
  ['choices', 'status', ['new', 'on_hold', 'no_show'], 'Status', 'On hold', 'No show'],
  ['countries', 'billingCountry', ['GB', 'AT', 'DE'], 'Billing country', 'Austria', 'Germany'],
  ['letters', 'html', ['', '<p>Dear <b>Ida</b></p>', '<p>Hello</p>'], 'Message', 'Dear Ida', 'Hello'],
  [
    'steps of a flow',
    'steps',
    [[{ type: 'send', subject: 'Hi' }], [{ type: 'wait', hours: 48 }], [{ type: 'branch', tag: 'vip' }]],
    'Steps',
    'Wait – 48h',
    'Branch – vip',
  ],
  [
    'long texts',
    'policy',
    [filler, `${filler}Monday ${filler}`, `${filler}Tuesday ${filler}`],
    'Policy',
    '…and so on and so on and so on and so on Monday and so on and so on and so on and so…',
    '…and so on and so on and so on and so on Tuesday and so on and so on and so on and so…',
  ],
])('%s are asked about in words', async (_, field, [before, theirs, own], place, other, mine) => {
  queryClient.setQueryData(
    ['people'],
    [
      { userId: rosa, name: 'Rosa Delgado', title: 'Fitter' },
      { key: 'won', label: 'Closed won' },
    ],
  );
  asked.mockResolvedValue('Keep mine');
  const path = '/automation/1';
  const settled = await settle({
    before: { [field]: before },
    theirs: { [field]: theirs },
    own: { [field]: own },
    path,
  });
  expect(settled).toEqual({ [field]: own });
  expect(asked.mock.calls.map(([title, message]) => [title, message])).toEqual([
    [`“${place}” has changed elsewhere meanwhile`, `There now:\n${other}\n\nYours:\n${mine}`],
  ]);
});

test.each([
  ['amountCents', { currency: 'JPY' }, 500_000, '¥5,000'],
  ['amountCents', { currency: 'GBP' }, 123_450, '£1,234.50'],
  ['priceMinor', { priceCurrency: 'JPY' }, '5000', '¥5,000'],
  ['priceMinor', { priceCurrency: 'KWD' }, '1250', 'KWD 1.250'],
])('%s of %o are asked about in that currency', async (field, currency, amount, words) => {
  asked.mockResolvedValue('Take the other');
  await settle({ before: { [field]: 1 }, theirs: { [field]: amount }, own: { ...currency, [field]: 2 } });
  expect(asked.mock.calls[0]?.[1].replace(/\s/g, ' ')).toContain(`There now: ${words} `);
});

test('an amount that comes without its currency has that of the record on the screen', async () => {
  asked.mockResolvedValue('Take the other');
  queryClient.setQueryData(['product'], { id: 'lamp', title: 'Lamp', variants: [{ priceCurrency: 'JPY' }] });
  const path = '/shop/products/lamp';
  await settle({ before: { priceMinor: '1' }, theirs: { priceMinor: '5000' }, own: { priceMinor: '2' }, path });
  expect(asked.mock.calls[0]?.[1]).toContain('¥5,000');
});
