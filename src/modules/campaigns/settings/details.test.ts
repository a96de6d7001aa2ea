import { expect, test } from 'vitest';

import type { CampaignSettings } from '@/shared/marketing';

import { detailsOf, hexOr, requestOf } from './details';

const details = detailsOf({ quiet_start: '21:00:00', quiet_end: null, brand_color: '' } as CampaignSettings);

test('settings are texts to type', () => {
  expect(details).toMatchObject({ quietStart: '21:00', quietEnd: '', brandColor: '#111111', hours: '0', fromName: '' });
  expect([' #1E4d4A ', '#abc', ''].map((text) => hexOr(text, 'none'))).toEqual(['#1E4d4A', 'none', 'none']);
});

test.each(['169', '-1', '2.5', 'a day'])('“%s” hours between emails are refused', (hours) =>
  expect(() => requestOf({ ...details, quietStart: '', hours })).toThrow('a whole number from 0 to 168'),
);

test.each([
  ['21:00', '', 'Set both quiet hours'],
  ['9:00', '21:00', 'like 21:00'],
  ['23:60', '08:00', 'like 21:00'],
  ['24:00', '08:00', 'like 21:00'],
])('quiet from “%s” until “%s” is refused', (quietStart, quietEnd, reason) =>
  expect(() => requestOf({ ...details, quietStart, quietEnd })).toThrow(reason),
);

test('no hours between emails are none', () =>
  expect(requestOf({ ...details, quietStart: '', hours: ' ' })).toMatchObject({ frequencyCapHours: 0 }));

test('what is sent is trimmed, and no quiet hours are none', () => {
  const typed = { ...details, fromName: ' Wickford ', hours: ' 168 ', quietStart: ' ' };
  expect(requestOf(typed)).toMatchObject({
    fromName: 'Wickford',
    frequencyCapHours: 168,
    quietStart: null,
    quietEnd: null,
  });
});
