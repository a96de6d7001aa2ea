/*
 * Holds the shared field rules to examples of what they accept, refuse or rewrite. Cases that
 * compare the output of parse() check a rewritten or filled-in value, while those that look at
 * safeParse().success check only whether the input is taken. The rules rewrite before they measure
 * or refuse, so an expected text may differ from the typed one.
 */
import { expect, test } from 'vitest';
import { z } from 'zod';

import {
  anyValue,
  clockTime,
  dateTime,
  endBeforeStart,
  partialOf,
  name as personName,
  queryBoolean,
  text,
  trimmed,
  uuid,
  visitorName,
  webUrl,
} from './fields.rules';

/**
 * The limit of two on the name lets one emoji fill it. The tags wrap a default in an optional, so
 * partialOf() has to peel off both layers before a missing list stays missing.
 */
const rule = z.object({
  id: uuid(),
  name: text(1, 2).default('?'),
  tags: z.array(z.string()).default([]).optional(),
  data: anyValue(),
});
const id = '00000000-0000-0000-0000-00000000abcd';

test('a rule fills in defaults, and the rule for changes leaves out what is missing', () => {
  expect(rule.parse({ id })).toEqual({ id, name: '?', tags: [] });
  expect(partialOf(rule).parse({})).toEqual({});
  expect(partialOf(rule).safeParse({ name: null }).success).toBe(false);
});

test('a text is as long as its code units', () => {
  // The bulb takes two UTF-16 units and just fits. With the exclamation mark it makes three,
  // though a reader sees two characters.
  expect(rule.safeParse({ id, name: '💡' }).success).toBe(true);
  expect(rule.safeParse({ id, name: '💡!' }).success).toBe(false);
});

test('a name or a title turns nothing around that stands beside it', () => {
  const typed = ' \u202eAda\0 \u2067Lovelace\u2069 ';
  expect([trimmed(1, 100).parse(typed), personName(1, 100).parse(typed)]).toEqual(['Ada Lovelace', ' Ada Lovelace ']);
  expect(trimmed(1, 100).safeParse('\u202e').success).toBe(false);
  // A limit above 500 marks running text rather than a title, so only the blanks at its ends go
  // and the direction marks inside stay.
  expect(trimmed(1, 5000).parse(typed)).toBe(typed.trim());
});

test('the name of a visitor becomes no link in a letter', () => {
  const isTaken = (typed: string) => visitorName(1, 100).safeParse(typed).success;
  // These come close to a link without being one: "J.R.R." has a single character before each dot,
  // "2.0" has a digit after it, and the slashes of "c/o" and "A/S" follow no dot.
  const names = ['Dr. J.R.R. Tolkien', 'Dr.-Ing. Zoë O’Neill-Smith', '倉庫', 'Kim 2.0', 'Lee c/o Lamps A/S'];
  expect(names.filter((typed) => !isTaken(typed))).toEqual([]);
  const links = ['You won! https://a.test', 'evil.com/win', 'Win at evil.com', 'www.a', 't.co/win', 'win24.de'];
  const inOtherScripts = ['münchen.de', 'mu\u0308.de', 'वेब.भारत', '☺☺.com', 'evil。example', 'evil．com', 'evil｡com'];
  // In "evil.dr.com" the title rule turns "dr." into "dr. ", but "evil.dr" still reads as an
  // address, so the name is refused.
  expect([...links, ...inOtherScripts, 'evil.dr.com'].filter(isTaken)).toEqual([]);
});

// The blanks are put in before the search for links, which is why "Evil.Com" passes as "Evil. Com"
// while "evil.com" is refused. "Dr" counts as a title right after the dot of "Prof.", so both get
// their blank in one pass.
test.each([
  ['Prof.Dr.Smith', 'Prof. Dr. Smith'],
  ['Ma.Theresa Cruz', 'Ma. Theresa Cruz'],
  ['Müller GmbH & Co.KG', 'Müller GmbH & Co. KG'],
  ['Win at Evil.Com', 'Win at Evil. Com'],
])('%s gets a blank after each dot that would make a link', (typed, name) =>
  expect(visitorName(1, 100).parse(typed)).toBe(name),
);

test.each([
  [undefined, undefined],
  [null, undefined],
  ['', undefined],
  ['1', true],
  ['true', true],
  ['0', false],
  ['false', false],
])('a query flag of %o counts as %o', (value, flag) => expect(queryBoolean.parse(value)).toBe(flag));

// The known flags are matched exactly, capitals and type included. Anything else reaches the
// boolean rule unchanged and fails there.
test.each(['TRUE', 'yes', '2', 2])('a query flag of %o is refused', (value) =>
  expect(queryBoolean.safeParse(value).success).toBe(false),
);

test.each([
  [dateTime(), 'soon'],
  [clockTime(), '9:00'],
])('nobody hears that a time they only half typed comes before another one: %#', (time, start) => {
  // The refinement fails whenever it runs, so a second issue would show that it ran in spite of an
  // unreadable time.
  const span = z.object({ start: time }).refine(() => false, endBeforeStart('start'));
  expect(span.safeParse({ start }).error?.issues).toHaveLength(1);
});

test.each([
  [webUrl(), 'https://lamps.test/harbour?size=2', true],
  [webUrl(), 'javascript:alert(1)', false],
  [dateTime(), '2025-03-31T09:00:00+02:00', true],
  [dateTime(), '2025-03-31T09:00:00', false],
])('an address names no script, and an instant says where it is told: %#', (field, value, isGood) =>
  expect(field.safeParse(value).success).toBe(isGood),
);
