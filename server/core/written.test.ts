import { expect, test } from 'vitest';

import { writeAnswer } from './written';

const long = Array.from({ length: 45 }, (_, at) => ({ id: `${at}`, text: '“,]', gone: undefined }));

test.each([
  ['a long list', long],
  ['a list whose last piece is full', long.slice(0, 40)],
  ['nothing', []],
  ['a record with a long list among other fields', { total: 45, next: undefined, items: long, none: [], on: null }],
  ['a record without any field', { next: undefined }],
])('%s is written as JSON', (_, answer) => {
  expect(writeAnswer(answer).json.toString()).toBe(JSON.stringify(answer));
});
