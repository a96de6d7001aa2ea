/*
 * Checks which defaults the schemas for tickets and triage rules fill in, and which tickets they
 * refuse. The ticket cases all start from one valid ticket.
 */
import { expect, test } from 'vitest';

import { createAutomationSchema, createTicketSchema } from '.';

/**
 * The capitals in the address show that parsing leaves it alone.
 */
const ticket = { subject: 'The shade flickers', requesterEmail: 'Ida@Harbour.test' };

test('a ticket needs little more than a subject and an address, which stays as it was typed', () => {
  expect(createTicketSchema.parse(ticket)).toEqual({
    ...ticket,
    description: '',
    priority: 'normal',
    channel: 'portal',
    tags: [],
  });
});

// The fields are spread over the valid ticket, so the one bad value alone explains the refusal.
test.each([
  ['an address with blanks around it', { requesterEmail: ' ida@harbour.test' }],
  ['an empty tag', { tags: [' '] }],
  ['an assignee that is no id', { assigneeId: 'me' }],
])('a ticket with %s is refused', (_, fields) =>
  expect(createTicketSchema.safeParse({ ...ticket, ...fields }).success).toBe(false),
);

test('a triage rule watches every event and ticket unless it says otherwise', () => {
  expect(createAutomationSchema.parse({ name: 'Triage' })).toEqual({
    name: 'Triage',
    enabled: true,
    onEvent: 'both',
    conditions: {},
    actions: {},
  });
});
