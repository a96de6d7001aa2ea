import { readFileSync } from 'node:fs';

import { type CalendarEvent, createMeetRoomSchema, type SessionUser, updateEventSchema } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';

import { listCalendarEvents, updateCalendarEvent } from '../calendar/events';
import { at } from '../core/clock';
import { ownAddress } from '../core/ownAddress';
import { accept } from '../core/rules';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { actAsHost } from '../meet/hosting';
import { createMeetRoom } from '../meet/invitations';
import { joinMeet } from '../meet/joining';
import { keepRecording } from '../meet/recordings';
import { linkTo } from '../meet/view';
import { hoursAgo } from './ago';
import { personAt } from './people';

const FILM = readFileSync(new URL('meeting.webm', import.meta.url));

/** Events whose people meet online: their link leads into a room. */
const ONLINE = [
  'Forty pendants for Bristol',
  'Winter issue of Quiet Rooms',
  'What Oslo brought',
  'Quiet dimmer for the Pier wall lights',
  'Second kiln: colours',
  'Proofs for the winter issue',
];

const PAST = [
  { title: 'Harbour pendant: how the sample hangs', hours: 52, status: 'completed' },
  { title: 'Spring catalogue, page by page', hours: 170, status: 'completed' },
  { title: 'Glass with Piotr Zielinski', hours: 220, status: 'failed' },
  { title: 'Stand for the light fair', hours: 0.2, status: 'pending' },
  { title: 'Workshop tour for new buyers', hours: 0.1, status: 'active' },
] as const;

/** Opens a room for an event and puts its link there. */
function meetOnline(org: Org, { id, title, startAt, endAt, organizerId }: CalendarEvent) {
  const host = users(org).find(organizerId);
  if (!host) return;
  const input = { title, scheduled: true, scheduledStartAt: startAt, scheduledEndAt: endAt };
  const room = createMeetRoom(org, host, accept(createMeetRoomSchema, input));
  updateCalendarEvent(org, host, id, accept(updateEventSchema, { meetingLink: linkTo(org, room) }));
}

/** A meeting at the next half hour, with somebody who is early. */
function meetSoon(org: Org, host: SessionUser, guest: SessionUser) {
  const start = new Date(Math.ceil((Date.now() + 5 * MINUTE) / (30 * MINUTE)) * 30 * MINUTE);
  const room = createMeetRoom(
    org,
    host,
    accept(createMeetRoomSchema, {
      title: 'Pier wall lights: does the dimmer still hum?',
      scheduledStartAt: start.toISOString(),
      scheduledEndAt: new Date(start.getTime() + 30 * MINUTE).toISOString(),
      policy: { lobby: true },
    }),
  );
  joinMeet(org, guest, { room: room.id }, { origin: ownAddress(org), sessionId: '' });
}

/** A meeting that is over, and what was recorded of it. */
function meetBefore(org: Org, host: SessionUser, { title, hours, status }: (typeof PAST)[number]) {
  at(hoursAgo(hours), () => {
    const room = createMeetRoom(org, host, { title });
    const hasFilm = status === 'completed';
    actAsHost(org, host, room.id, { action: 'end' });
    keepRecording(org, room, { status, fileId: org.files.put(hasFilm ? FILM : ''), durationSec: hasFilm ? 12 : null });
  });
}

export function fillMeetings(org: Org, owner: SessionUser) {
  for (const event of listCalendarEvents(org, owner, {})) if (ONLINE.includes(event.title)) meetOnline(org, event);
  meetSoon(org, owner, personAt(org, 'Jun'));
  for (const meeting of PAST) meetBefore(org, owner, meeting);
}
