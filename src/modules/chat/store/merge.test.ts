import { expect, test } from 'vitest';

import type { ChatMessage } from '@/shared/chat';

import { confirmMessage, mergeLists, mergeNewestPage, unsentMessage, upsertMessage } from './merge';

const at = (second: number, id: string, clientMessageId: string | null = null) =>
  ({ id, clientMessageId, senderId: 'me', createdAt: new Date(second * 1000).toISOString() }) as ChatMessage;
const waiting = (second: number, clientMessageId: string) =>
  unsentMessage('me', { clientMessageId, createdAt: second * 1000 });
const ids = (list: ChatMessage[]) => list.map(({ id }) => id).join(' ');

test('the answer and the echo of a message leave one row, at its own time', () => {
  const list = [at(1, 'a'), waiting(2, 'mine'), at(3, 'b')];
  const confirmed = confirmMessage(list, at(4, 'c', 'mine'));
  expect(ids(confirmed)).toBe('a b c');
  expect(confirmMessage(confirmed, at(4, 'c', 'mine'))).toEqual(confirmed);
  expect(ids(upsertMessage(confirmed, at(2, 'late')))).toBe('a late b c');
  const forged = { ...at(5, 'forged', 'mine'), senderId: 'eve' };
  expect(ids(upsertMessage(confirmed, forged))).toBe('a b c forged');
});

test('a new first page takes the place of all but what it cannot know', () => {
  const list = [at(1, 'old'), at(5, 'a'), waiting(6, 'sent'), waiting(4, 'unsent'), at(9, 'news')];
  expect(ids(mergeNewestPage(list, [at(5, 'a'), at(7, 'b', 'sent')]))).toBe('temp_unsent a b news');
});

test('an older page goes where its times belong, around what is known of it', () => {
  const list = [at(2, 'known'), at(5, 'a'), waiting(6, 'mine')];
  expect(ids(mergeLists(list, [at(1, 'x'), at(2, 'known'), at(3, 'y')]))).toBe('x known y a temp_mine');
});
