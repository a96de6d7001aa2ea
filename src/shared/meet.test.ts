import { expect, test } from 'vitest';

import { createMeetRoomSchema, inviteMeetSchema, scheduleMeetSchema } from './meet.rules';

// Ten o'clock in Lisbon is later than half past ten in Berlin.
const earlier = '2027-01-04T10:30:00+01:00';
const later = '2027-01-04T10:00:00Z';

test.each([
  ['scheduled', scheduleMeetSchema, { title: 'Prices', startAt: earlier, endAt: later }, true],
  ['scheduled backwards', scheduleMeetSchema, { title: 'Prices', startAt: later, endAt: earlier }, false],
  ['a room', createMeetRoomSchema, { scheduledStartAt: earlier, scheduledEndAt: later }, true],
  ['a room backwards', createMeetRoomSchema, { scheduledStartAt: later, scheduledEndAt: earlier }, false],
  ['a room without an end', createMeetRoomSchema, { scheduledStartAt: later, scheduledEndAt: null }, true],
  ['an invitation of nobody', inviteMeetSchema, { emails: [], userIds: [] }, false],
  ['an invitation of one person', inviteMeetSchema, { emails: [' nora@wickford.test '] }, true],
])('%s', (_, rule, request, passes) => expect(rule.safeParse(request).success).toBe(passes));
