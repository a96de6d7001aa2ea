import { expect, test } from 'vitest';

import { createProjectSchema, updateWorkItemSchema } from '.';

const project = { key: 'WEB', name: 'Web shop' };
const refusal = (fields: object) => createProjectSchema.safeParse({ ...project, ...fields }).error?.issues[0]?.message;

test('a project key is stored in capitals', () => {
  expect(createProjectSchema.parse({ ...project, key: ' web2 ' })).toEqual({
    ...project,
    key: 'WEB2',
    methodology: 'scrum',
  });
});

test.each(['W', '2WEB', 'WEB-2', 'WEBSHOPWEBS'])('the project key %s is refused', (key) =>
  expect(refusal({ key })).toBe('Use 2–10 letters/digits starting with a letter, e.g. WEB'),
);

test.each([
  ['#0af', undefined],
  ['#00AAFF', undefined],
  [null, undefined],
  ['#00af', 'Use a hex color'],
  ['red', 'Use a hex color'],
])('the project colour %s gives %s', (color, message) => expect(refusal({ color })).toBe(message));

test('changing a work item touches nothing else', () => {
  expect(updateWorkItemSchema.parse({ title: ' Bulbs ', projectId: 'other' })).toEqual({ title: 'Bulbs' });
});
