import { expect, test } from 'vitest';

import { formatMoney } from './format';

test.each([
  [1234.5, 'USD', '$1,234.50'],
  ['12.34', 'EUR', '€12.34'],
  [5000, 'JPY', '¥5,000'],
  [12.5, '', '12.5'],
  ['a lot', 'EUR', 'a lot EUR'],
  [5, 'EURO', '5 EURO'],
])('%s in “%s” reads %s', (amount, currency, text) => expect(formatMoney(amount, currency)).toBe(text));
