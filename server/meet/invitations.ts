import type { output } from 'zod';

import {
  createEventSchema,
  type createMeetRoomSchema,
  type InviteMeet,
  type MeetInviteResult,
  memberName,
  type SessionUser,
  type scheduleMeetSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { callNote, planEvent } from '../calendar/invitations';
import { html } from '../core/page';
import { refuse } from '../core/refusals';
import { accept } from '../core/rules';
import { type Person, users } from '../core/session';
import type { Org } from '../core/store';
import { checkReaders, isNobody } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { checkMayOpen, findRoom, isInvited, openRoom, type StoredRoom, saveRoom } from './rooms';
import { linkTo } from './view';

type Plans = Pick<
  output<typeof scheduleMeetSchema>,
  'timezone' | 'description' | 'recurrence' | 'inviteUserIds' | 'inviteEmails'
>;

/** Puts an event with the room's link into the calendars of everybody invited, who hear of it by mail. */
function putOnCalendar(org: Org, host: SessionUser, room: StoredRoom, plans: Plans) {
  const { timezone, description, recurrence, inviteUserIds, inviteEmails = [] } = plans;
  const event = accept(createEventSchema, {
    title: room.title,
    description,
    startAt: room.scheduledStartAt,
    endAt: room.scheduledEndAt ?? room.scheduledStartAt,
    timezone: timezone ?? organizationOf(org).timezone,
    attendeeIds: inviteUserIds,
    attendees: inviteEmails.map((email) => ({ email })),
    recurrence: recurrence && { ...recurrence, until: recurrence.until ?? undefined },
    meetingLink: linkTo(org, room),
  });
  planEvent(org, host, event);
}

export function createMeetRoom(org: Org, host: SessionUser, input: output<typeof createMeetRoomSchema>): StoredRoom {
  const { withCalendar, inviteUserIds: userIds, inviteEmails: emails } = input;
  checkMayOpen(org, host);
  const room = openRoom(org, host, input);
  if (withCalendar && room.scheduledStartAt) putOnCalendar(org, host, room, input);
  else inviteToRoom(org, host, room, { userIds, emails });
  return room;
}

export function scheduleMeet(org: Org, host: SessionUser, input: output<typeof scheduleMeetSchema>) {
  const { title, policy, startAt: scheduledStartAt, endAt: scheduledEndAt } = input;
  checkMayOpen(org, host);
  const room = openRoom(org, host, { title, policy, scheduledStartAt, scheduledEndAt });
  putOnCalendar(org, host, room, input);
  return room;
}

/** Asks people into a room, if the one who asks belongs there. */
export function inviteToMeet(org: Org, user: SessionUser, id: string, people: InviteMeet) {
  const room = findRoom(org, id);
  if (room.endedAt) refuse(409, 'This meeting has ended, so nobody could join it.');
  const isInside = isInvited(org, room, user.id) && room.admitted[user.id] !== false;
  return isInside
    ? inviteToRoom(org, user, room, people)
    : refuse(403, 'Only people of this meeting can invite others.');
}

type Invited = Pick<Person, 'email' | 'status'> & { id: string | null };

/** Asks people into a room by mail. */
function inviteToRoom(
  org: Org,
  user: SessionUser,
  room: StoredRoom,
  { userIds = [], emails = [] }: InviteMeet,
): MeetInviteResult {
  const invited: Invited[] = [
    ...userIds.map((id) => users(org).find(id) ?? { id, email: '' }),
    ...emails.map((email) => users(org).where({ email: email.toLowerCase() })[0] ?? { id: null, email }),
  ];
  checkReaders(org, user, emails);
  const isReached = ({ email, status }: Invited) => email && status !== 'disabled' && !isNobody(org, email, user.email);
  const reached = invited.filter(isReached);
  const name = memberName(user);
  const body = html`<p>${name} invites you to the meeting <b>${room.title}</b>.</p>
<p><a href="${linkTo(org, room)}">Join the meeting</a>, or open Meet and type the code <b>${room.code}</b>.</p>`.text;
  for (const { id, email } of reached) {
    const text = id ? body : body + html`<p>${callNote(org)}</p>`.text;
    const letter = { to: [{ email }], subject: `Join now: ${room.title}`, body: text };
    deliverMail(org, { name, email: user.email }, letter);
  }
  const members = reached.flatMap(({ id }) => id ?? []);
  saveRoom(org, { ...room, memberUserIds: [...new Set([...room.memberUserIds, ...members])] });
  const failed = invited.filter((person) => !reached.includes(person)).map(({ id, email }) => ({ id, email }));
  return { sent: reached.length, failed };
}
