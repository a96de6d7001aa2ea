/*
 * Checks the help desk's text and colour helpers through one table of results and expected
 * strings.
 */
import { expect, test } from 'vitest';

import { avatarColor, channelLabel, formatClock, formatWhen, initials, pretty } from './format';

// The helpers run while the table is built, before the first test starts. For 'ab' the hash is 97
// * 33 + 98 = 3299, and 3299 % 5 = 4 picks the last colour. The final row joins three unusable
// times, so it is empty only if each of them gives an empty string.
test.each([
  [pretty('on_hold'), 'On Hold'],
  [channelLabel('api'), 'API'],
  [channelLabel('portal'), 'Portal'],
  [initials(' Al ', 'x@y.test'), 'AL'],
  [initials('', 'team.lead@wickford.test'), 'TL'],
  [initials('packing@wickford.test', 'packing@wickford.test'), 'PA'],
  [initials('Élodie Marchand'), 'ÉM'],
  [initials(), '?'],
  [avatarColor('abc'), '#04A1E8'],
  [avatarColor('?'), '#8B7CFF'],
  [avatarColor('ab'), '#f5a623'],
  [avatarColor(''), '#7FB603'],
  [formatClock('2027-03-09T08:05:00Z'), '8:05 AM'],
  [formatWhen('2027-03-09T08:05:00Z'), 'Mar 9, 8:05 AM'],
  [formatWhen('tomorrow') + formatWhen(null) + formatClock(undefined), ''],
])('%j is %j', (shown, expected) => expect(shown).toBe(expected));
