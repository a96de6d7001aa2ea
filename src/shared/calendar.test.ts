import { expect, test } from 'vitest';

import { createEventSchema, updateEventSchema } from './calendar.rules';

const event = { title: 'Shoot', startAt: '2027-03-04T10:00:00.000Z', endAt: '2027-03-04T09:00:00.000Z' };

test('a new event is public and in UTC unless told otherwise, and need not have a real end', () => {
  const defaults = { allDay: false, timezone: 'UTC', visibility: 'public', attendeeIds: [], reminders: [] };
  expect(createEventSchema.parse(event)).toEqual({ ...event, ...defaults });
});

test('a change to an event changes nothing else', () => {
  expect(updateEventSchema.parse({ status: 'cancelled', color: null })).toEqual({ status: 'cancelled', color: null });
});

test.each([
  [{ title: '  ' }, false],
  [{ meetingLink: 'https://meet.example/abc' }, true],
  [{ meetingLink: 'javascript:alert(1)' }, false],
  [{ attendees: [{ email: ' nora@wickford.test ' }] }, true],
  [{ attendees: [{ userId: '7' }] }, false],
])('an event with %j passes: %s', (change, passes) =>
  expect(createEventSchema.safeParse({ ...event, ...change }).success).toBe(passes),
);
