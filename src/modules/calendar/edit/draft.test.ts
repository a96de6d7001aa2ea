import { afterEach, expect, test, vi } from 'vitest';

import { ownZone } from '@/shared/basics/days';
import type { AttendeeCandidate, CalendarEvent } from '@/shared/calendar';

import {
  copyOf,
  draftOf,
  invitationsOf,
  invitesOutsiders,
  newDraft,
  problemOf,
  requestOf,
  samePeople,
  startForNew,
} from './draft';

afterEach(() => vi.useRealTimers());

const event = (startAt: string, endAt: string, about: Partial<CalendarEvent> = {}) =>
  ({
    title: 'Fair',
    startAt,
    endAt,
    allDay: false,
    attendees: [],
    meetingLink: null,
    ...about,
  }) as unknown as CalendarEvent;
const times = (draft: ReturnType<typeof newDraft>) => {
  const { startAt, endAt } = requestOf(draft, null);
  return [startAt, endAt];
};

test.each([
  ['2024-05-14T14:20:00Z', '2024-05-14T15:00:00.000Z', '2024-05-14T16:00:00.000Z'],
  ['2024-05-14T22:20:00Z', '2024-05-14T23:00:00.000Z', '2024-05-14T23:59:00.000Z'],
  ['2024-05-14T23:20:00Z', '2024-05-15T00:00:00.000Z', '2024-05-15T01:00:00.000Z'],
])('at %s a new event takes the next full hour, and can be saved', (now, start, end) => {
  vi.setSystemTime(now);
  const draft = { ...newDraft(), title: 'Tea' };
  expect([...times(draft), problemOf(draft)]).toEqual([start, end, null]);
});

test('a new event begins now, and on another day at nine, whenever that day was opened', () => {
  const now = new Date(2024, 4, 14, 16, 20);
  expect(startForNew(new Date(2024, 4, 14, 8, 5), now)).toEqual(now);
  expect(startForNew(new Date(2024, 4, 15, 8, 5), now)).toEqual(new Date(2024, 4, 15, 9));
});

test('an event over several days stays as long as it was, whatever else changes', () => {
  const fair = draftOf(event('2024-05-14T22:00:00.000Z', '2024-05-17T01:00:00.000Z'));
  expect(times({ ...fair, title: 'Light fair' })).toEqual(['2024-05-14T22:00:00.000Z', '2024-05-17T01:00:00.000Z']);
  expect(times({ ...fair, day: new Date(2024, 4, 30) })).toEqual([
    '2024-05-30T22:00:00.000Z',
    '2024-06-02T01:00:00.000Z',
  ]);
  expect(times({ ...fair, allDay: true })).toEqual(['2024-05-14T00:00:00.000Z', '2024-05-17T23:59:59.999Z']);
});

test('a night that shall end earlier ends earlier, on whichever day that is', () => {
  const night = draftOf(event('2024-05-14T22:00:00.000Z', '2024-05-15T01:00:00.000Z'));
  const until = (hours: number, minutes: number) => times({ ...night, endTime: new Date(2024, 4, 14, hours, minutes) });
  expect(until(23, 30)).toEqual(['2024-05-14T22:00:00.000Z', '2024-05-14T23:30:00.000Z']);
  expect(until(0, 30)).toEqual(['2024-05-14T22:00:00.000Z', '2024-05-15T00:30:00.000Z']);
});

test('a whole day stays that day, and as long as it was, in whichever zone it is read and changed', () => {
  const auckland = { allDay: true, timezone: 'Pacific/Auckland' };
  const fair = draftOf(event('2024-05-14T12:00:00.000Z', '2024-05-16T11:59:59.999Z', auckland));
  expect(times(fair)).toEqual(['2024-05-15T00:00:00.000Z', '2024-05-16T23:59:59.999Z']);
});

test('who changes only the words of an event leaves its times and their zone alone', () => {
  const auckland = { allDay: true, timezone: 'Pacific/Auckland' };
  const fair = event('2024-05-14T12:00:00.000Z', '2024-05-16T11:59:59.999Z', auckland);
  const { startAt, endAt, timezone } = fair;
  const draft = { ...draftOf(fair), title: 'Light fair' };
  expect(requestOf(draft, null, fair)).toMatchObject({ startAt, endAt, timezone });
  const moved = requestOf({ ...draft, day: new Date(2024, 4, 20) }, null, fair);
  expect(moved).toMatchObject({ startAt: '2024-05-20T00:00:00.000Z', timezone: ownZone() });
});

test('an address that nobody knows is invited as it stands; half a name is asked about', () => {
  const draft = { ...newDraft(new Date(2024, 4, 14, 9)), title: 'Tea', guest: ' helen@lumen.test' };
  expect(problemOf(draft)).toBe(null);
  expect(invitationsOf(draft)).toMatchObject([{ email: 'helen@lumen.test', userId: null }]);
  expect(problemOf({ ...draft, guest: 'helen' })).toContain('“helen”');
});

test.each([
  ['helen@lumen.test', true],
  ['workshop@wickford.test', false],
])('%s is somebody from outside: %s', (guest, expected) =>
  expect(invitesOutsiders({ ...newDraft(), guest }, ['wickford.test'])).toBe(expected),
);

test('an event without a real end gets an hour', () =>
  expect(times(draftOf(event('2024-05-14T09:00:00.000Z', '2024-05-14T09:00:00.000Z')))[1]).toBe(
    '2024-05-14T10:00:00.000Z',
  ));

test('a copy has a call of its own, and the notes unless they are those of an appointment', () => {
  const about = { meetingLink: 'https://meet.test/a', description: 'Haggles' };
  const copy = (more = {}) =>
    copyOf(event('2024-05-14T09:00:00.000Z', '2024-05-14T10:00:00.000Z', { ...about, ...more }));
  expect(copy()).toMatchObject({ meetOn: true, meetingLink: null, notes: 'Haggles' });
  expect(copy({ isBooked: true })).toMatchObject({ notes: '' });
});

test('people are the same in any order and letter case', () => {
  const person = (email: string, userId: string | null = null) => ({ email, userId }) as AttendeeCandidate;
  expect(samePeople([person('a@b.c'), person('D@b.c', '1')], [person('d@b.c', '1'), person('A@b.c')])).toBe(true);
  expect(samePeople([person('a@b.c')], [person('a@b.c', '1')])).toBe(false);
});
