import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';
import type { ChatMessage } from '@/shared/chat';

import { noteBurst, noteStamp } from './noteBurst';

const note = (minute: number, about: Partial<ChatMessage> = {}) =>
  ({ body: `${minute}`, senderId: 'ada', createdAt: `2027-03-18T09:0${minute}:00.000Z`, ...about }) as ChatMessage;

test.each<[string, ChatMessage[], string]>([
  ['the last three minutes', [0, 1, 2, 3, 4].map((minute) => note(minute)), '1234'],
  ['what follows somebody else', [note(1), note(2, { senderId: 'bo' }), note(3)], '3'],
  [
    'no deleted, empty or side notes',
    [note(1), note(2, { deletedAt: 'now' }), note(2, { threadId: '1' }), note(3, { body: ' ' })],
    '1',
  ],
  ['nothing at an unknown time', [note(1, { createdAt: 'soon' })], ''],
  ['nothing of nothing', [], ''],
])('a burst holds %s', (_, messages, texts) =>
  expect(
    noteBurst(messages)
      .map(({ body }) => body)
      .join(''),
  ).toBe(texts),
);

test('the stamp names the day, unless it is today', () => {
  const now = new Date();
  expect(noteStamp(now.toISOString())).not.toContain('·');
  expect(noteStamp(new Date(now.getTime() - DAY).toISOString())).toMatch(/^Yesterday · \d/);
});
