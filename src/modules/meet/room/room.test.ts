/*
 * Checks which phase and message an answer to a join request gives, and the short texts about a
 * call and its invitations.
 */
import { expect, test } from 'vitest';

import type { MeetJoinResult } from '@/shared/meet';

import { inviteSummary, phaseFromJoined, statusLine } from './room';

/**
 * Has all that the call phase needs; the rows below spoil one field at a time.
 */
const ticket = { status: 'joined', token: 't', livekitUrl: 'ws://media.test' };

// An ended room outranks "denied", and an end before the planned start reads as called off.
test.each([
  [undefined, 'loading', null],
  [{ status: 'waiting' }, 'lobby', null],
  [{ status: 'denied' }, 'error', 'You were not admitted to this meeting.'],
  [{ status: 'denied', room: { status: 'ended' } }, 'error', 'This meeting has ended.'],
  [
    { room: { status: 'ended', scheduledStartAt: '2026-03-04', endedAt: '2026-03-03' } },
    'error',
    'This meeting was called off.',
  ],
  [ticket, 'incall', null],
  [{ ...ticket, token: '' }, 'error', 'No media token returned. Is LiveKit configured?'],
  [{ ...ticket, status: 'postponed' }, 'error', null],
])('the answer %o leads to "%s"', (joined, phase, error) =>
  expect(phaseFromJoined(joined as MeetJoinResult)).toEqual({ phase, error }),
);

test('a call says how it stands', () => {
  expect(statusLine('connected', 3)).toBe('3 in call');
  // A count of zero is left out of the text.
  expect(statusLine('connected', 0)).toBe('Connected');
  expect(statusLine('reconnecting', 3)).toBe('Reconnecting…');
  // The count of 3 is ignored unless the call is connected.
  expect(statusLine('failed', 3)).toBe('Connection failed');
  expect(inviteSummary({ sent: 2, failed: [{}] })).toBe('2 sent, 1 failed');
});
