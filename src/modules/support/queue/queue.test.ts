/*
 * Pins down how menu paths become queues and page names, what a ticket's due line says and in what
 * colour, and how tickets are sorted. All times are hours counted from one frozen moment, so the
 * expected labels stay the same from run to run. The clock labels match only where formatDue
 * writes times in UTC.
 */
import { expect, test, vi } from 'vitest';

import { HOUR } from '@/shared/basics/durations';
import { type SupportTicket, sortTickets } from '@/shared/support';

import { dueLine, pageName, pathToQueue } from './queue';

const NOW = Date.parse('2027-03-09T08:00:00Z');
// dueLine is called below without a time and falls back to Date.now(), so the clock must stand
// still before any case runs.
vi.spyOn(Date, 'now').mockReturnValue(NOW);
const inHours = (hours: number) => new Date(NOW + hours * HOUR).toISOString();
/**
 * The cast lets a case name only the fields it is about; the compiler will not tell when the
 * tested code starts to need another one.
 */
const ticket = (about: Partial<SupportTicket>) =>
  ({ updatedAt: inHours(0), slaBreached: false, ...about }) as SupportTicket;

// 'on_hold' is not a queue, so it falls back to 'open', yet the page name is still made from the
// path.
test.each([
  [undefined, undefined, 'open', 'Ticket workspace'],
  ['mine', 'Mine', 'mine', 'Mine'],
  ['on_hold', undefined, 'open', 'On Hold'],
])('the entry %j shows its queue under its name', (path, label, queue, name) => {
  expect([pathToQueue(path), pageName(path, label)]).toEqual([queue, name]);
});

const PRESSING = '#a8360f';
// Two cases guard the edge of four hours: 3.9 hours is 3 hours 54 minutes, so 08:00 becomes 11:54
// and is pressing, while exactly 4 hours is not. A breach is pressing at any time, and a reply or
// a solution only changes its words.
test.each([
  ['that waits too long', { slaBreached: true, slaFirstResponseDueAt: inHours(-1) }, 'First reply overdue', PRESSING],
  ['answered too late', { slaBreached: true, firstResponseAt: inHours(-1) }, 'SLA breached', PRESSING],
  ['solved too late, without a reply', { slaBreached: true, solvedAt: inHours(-1) }, 'SLA breached', PRESSING],
  ['due in a moment', { slaFirstResponseDueAt: inHours(3.9) }, 'First reply due 11:54 AM', PRESSING],
  ['due in four hours', { slaFirstResponseDueAt: inHours(4) }, 'First reply due 12:00 PM', '#5b6585'],
  ['due tomorrow', { slaFirstResponseDueAt: inHours(26) }, 'First reply due Mar 10, 10:00 AM', '#5b6585'],
  ['answered in time', { slaFirstResponseDueAt: inHours(4), firstResponseAt: inHours(-1) }, undefined, undefined],
  ['without a due time', {}, undefined, undefined],
])('a ticket %s says so', (_, about, label, color) => {
  const line = dueLine(ticket(about), false);
  expect([line?.label, line?.color]).toEqual([label, color]);
});

test('first replies lead by the time at which they are due, and all else by its last change', () => {
  // The answered and the solved ticket have the earliest due times on purpose. They still come
  // last under 'due', since no first reply is awaited, and stand there by last change: 3 hours ago
  // before 8.
  const tickets = [
    ticket({
      key: 'answered',
      slaFirstResponseDueAt: inHours(-9),
      firstResponseAt: inHours(-8),
      updatedAt: inHours(-8),
    }),
    ticket({ key: 'solved', slaFirstResponseDueAt: inHours(-9), solvedAt: inHours(-3), updatedAt: inHours(-3) }),
    ticket({ key: 'today', slaFirstResponseDueAt: inHours(5), updatedAt: inHours(-1) }),
    ticket({ key: 'overdue', slaFirstResponseDueAt: inHours(-1), updatedAt: inHours(-20) }),
  ];
  const keys = (order: 'due' | 'newest') => sortTickets(tickets, order).map(({ key }) => key);
  expect(keys('due')).toEqual(['overdue', 'today', 'solved', 'answered']);
  expect(keys('newest')).toEqual(['today', 'solved', 'answered', 'overdue']);
});
