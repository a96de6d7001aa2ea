import { expect, test } from 'vitest';

import { cut } from './cut';

test.each([
  ['lamp', 9, 'lamp'],
  ['lamps', 4, 'lamp'],
  ['lamp 💡', 7, 'lamp 💡'],
  ['lamp 💡', 6, 'lamp '],
])('%j, at most %i long, is %j', (text, most, begins) => expect(cut(text, most)).toBe(begins));
