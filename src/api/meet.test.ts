import { expect, test } from 'vitest';

import type { MeetRoom } from '@/shared/meet';

import { meetShareUrl } from './meet';

test.each([
  ['https://meet.example/abc', 'https://meet.example/abc'],
  ['/join/abc', 'http://localhost:4000/join/abc'],
  [undefined, 'http://localhost:4000/meet/r/abc-defg-hij'],
])('a room with the path %s is joined at %s', (joinPath, link) =>
  expect(meetShareUrl({ joinPath, code: 'abc-defg-hij' } as MeetRoom)).toBe(link),
);
