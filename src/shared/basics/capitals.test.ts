import { expect, test } from 'vitest';

import { inCapitals } from './capitals';

test.each([
  ['active', 'Active'],
  ['past_due soon', 'Past Due Soon'],
])('the state %s reads %s', (state, text) => expect(inCapitals(state)).toBe(text));
