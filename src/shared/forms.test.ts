/*
 * Tests the form rules together with two helpers that work on a form: the search for personal
 * questions and the choice of a text colour. The labels and colours sit close to the borders of
 * the patterns and the threshold, so a small change there shows up here.
 */
import { expect, test } from 'vitest';

import { type FormField, onAccent, personalFields } from './forms';
import { formSchemaSchema } from './forms.rules';

/**
 * Each id gets a page of its own, so two ids always stand on different pages.
 */
const form = (...ids: string[]) => ({
  pages: ids.map((id) => ({ id: 'p', title: 'Page', fields: [{ id, type: 'short', label: 'Question' }] })),
  theme: { accent: '#000', background: '#fff', text: '#000', radius: 8 },
  settings: {},
});

test('a form says what it needs to say when nobody has written anything', () => {
  expect(formSchemaSchema.parse(form('f1'))).toMatchObject({
    logic: [],
    theme: { preset: 'paper', font: 'Inter' },
    settings: { confirmation: 'Thanks. Your response was saved.', honeypot: true, maxResponses: null },
    actions: [],
  });
});

test('no two questions share the place of their answers, on whatever page they are', () => {
  expect(formSchemaSchema.safeParse(form('f1', 'f2')).success).toBe(true);
  // The second id is trimmed to "f1" before the comparison, so the two collide.
  expect(formSchemaSchema.safeParse(form('f1', ' f1 ')).success).toBe(false);
});

test('an anonymous form knows which questions ask for a name, an address or a number, however they are written', () => {
  const asked = [
    'Your full name',
    'E-Mail',
    'Which number can we phone?',
    'Tel.',
    'Mobile *',
    'Mobile no.',
    'Contact (optional)',
  ];
  // "Company name", "Phone model" and "How many emails" are cut out before the search for people.
  // "Mobile" counts only before a number word, a bracket or the end, so "Mobile app version" stays
  // out.
  const others = ['Company name', 'Phone model', 'How many emails do you get?', 'Mobile app version', 'What broke?'];
  const fields = [...asked, ...others].map((label) => ({ id: label, label, type: 'short' }) as FormField);
  const found = personalFields({ pages: [{ id: 'p', title: 'Page', fields }], actions: [] });
  expect(found.map(({ label }) => label)).toEqual(asked);
});

// The grey #969696 has a brightness of exactly 150, which is not above the limit, so it gets
// white. Three digits get the dark colour unmeasured, and unreadable ones compare as false and end
// up white.
test.each([
  ['#f5a623', '#1a1200'],
  ['#969696', '#ffffff'],
  ['0e1a30', '#ffffff'],
  ['#fff', '#1a1200'],
  ['#zzzzzz', '#ffffff'],
])('on %s people can read %s', (accent, letters) => expect(onAccent(accent)).toBe(letters));
