/*
 * Runs the services that create tickets, events, leads and work items against one store and one
 * organisation, shared by the tests. Input passes through accept with its schema first. Numbers
 * such as HD-1 hold because no earlier test makes a ticket.
 */
import { afterAll, expect, test } from 'vitest';

import {
  createEventSchema,
  createLeadSchema,
  createTicketSchema,
  createWorkItemSchema,
  type WorkProject,
} from '@/shared';

import { createCalendarEvent } from './calendar/events';
import { accept } from './core/rules';
import { users } from './core/session';
import { openStore } from './core/store';
import { createLead } from './crm/leads';
import { createWorkItem } from './projects/workItems';
import { listTickets } from './support/queues';
import { createTicket } from './support/tickets';

const store = openStore();
afterAll(store.close);
const org = store.org('wickford');
const person = (id: string, keys: string[]) =>
  users(org).put({
    id,
    email: `${id}@wickford.test`,
    fullName: id,
    roles: ['member'],
    orgId: org.id,
    isPlatform: false,
    accessibleModuleKeys: keys,
  });
/**
 * Nora has the support module and Jun has none, which decides below who sees other people's
 * tickets.
 */
const [nora, jun] = [person('nora', ['support']), person('jun', [])];

test('a ticket is numbered, due, and listed for its requester and for the help desk', () => {
  const open = (requesterEmail: string) =>
    createTicket(org, accept(createTicketSchema, { subject: 'The dimmer hums', requesterEmail, priority: 'high' }));
  expect(open('Helen@lumen.test')).toMatchObject({ key: 'HD-1', status: 'new', requester: { userId: undefined } });
  // The capitals differ from the stored address, yet the ticket belongs to Jun's account.
  expect(open('JUN@wickford.test')).toMatchObject({ key: 'HD-2', requester: { userId: 'jun' } });
  expect(listTickets(org, nora, { requesterEmail: 'helen@LUMEN.test' })).toMatchObject({ total: 1 });
  // The total counts both tickets, while limit 1 cuts the list; the pattern [{}] matches a list of
  // exactly one.
  expect(listTickets(org, nora, { q: 'dim', queue: 'unassigned', limit: 1 })).toMatchObject({
    total: 2,
    tickets: [{}],
  });
  expect(listTickets(org, jun, {}).tickets.map(({ key }) => key)).toEqual(['HD-2']);
});

test('an event stands in the calendar with everybody invited once, and its times in one shape', () => {
  // The start is 08:00 in UTC, so the event lasts an hour although its end reads earlier on the
  // clock. Jun is entered twice, by id and by address, and Nora, who makes the event, once.
  const input = {
    title: 'Photographs',
    startAt: '2027-01-04T10:00:00+02:00',
    endAt: '2027-01-04T09:00:00Z',
    attendeeIds: [jun.id],
    attendees: [{ email: 'Jun@wickford.test' }, { email: 'helen@lumen.test' }, { email: nora.email }],
  };
  const event = createCalendarEvent(org, nora, accept(createEventSchema, input));
  expect([event.startAt, event.endAt]).toEqual(['2027-01-04T08:00:00.000Z', '2027-01-04T09:00:00.000Z']);
  expect(event.attendees.map(({ userId, rsvp }) => [userId, rsvp])).toEqual([
    ['nora', 'accepted'],
    ['jun', 'pending'],
    [null, 'pending'],
  ]);
});

test('a lead and a piece of work can be made by any part of the suite', () => {
  expect(createLead(org, null, accept(createLeadSchema, { contactEmail: 'helen@lumen.test' }))).toMatchObject({
    status: 'new',
  });
  const project = {
    id: 'lamps',
    key: 'LAMP',
    name: 'Lamps',
    methodology: 'kanban',
    status: 'active',
    statuses: [],
  } as const;
  // The const assertion makes statuses a readonly list, so a fresh one is put in its place.
  org.records<WorkProject>('project').put({ ...project, statuses: [] });
  const make = (projectId: string) =>
    createWorkItem(org, nora, accept(createWorkItemSchema, { projectId, title: 'Sand the base' }));
  expect([make('lamps').key, make('lamps').key]).toEqual(['LAMP-1', 'LAMP-2']);
  expect(() => make('elsewhere')).toThrow('This project no longer exists.');
});
