/*
 * Ties the addresses under /meet to the functions that answer them. A handler takes the
 * organisation, the person and the checked body or query out of the request and hands them on;
 * refusals, such as for somebody who is no host, come from the functions it calls. A changed or
 * found room goes through showRoom before it is sent, which leaves out what the server keeps to
 * itself, such as who was admitted.
 */
import {
  breakoutCreateSchema,
  breakoutMoveSchema,
  createMeetRoomSchema,
  hostActionSchema,
  inviteMeetSchema,
  joinMeetRoomSchema,
  type MeetStatus,
  meetChatSendSchema,
  meetOrgSettingsSchema,
  meetRecordingQuerySchema,
  meetRoomQuerySchema,
  meetTokenSchema,
  scheduleMeetSchema,
  updateMeetRoomSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { media } from '../media/media';
import { listAttendance } from './attendance';
import { closeBreakouts, createBreakouts, joinBreakout, moveToBreakout } from './breakouts';
import { listChat, sendChat } from './chat';
import { actAsHost } from './hosting';
import { createMeetRoom, inviteToMeet, scheduleMeet } from './invitations';
import { joinMeet } from './joining';
import { deleteRecording, getRecording, listRecordings, openRecording } from './recordings';
import { findRoom, hostedRoom, updateRoom } from './rooms';
import { meetSettings, updateMeetSettings } from './settings';
import { listRooms, showRoom } from './view';

/**
 * Reachability is asked anew with each call, and the media address depends on the origin of the
 * request. Recording counts as configured when media has a record function at all.
 */
const meetStatus = (origin: string): MeetStatus => ({
  enabled: true,
  livekitConfigured: true,
  livekitReachable: media.isReachable(),
  publicUrl: media.address(origin),
  egressConfigured: media.record !== undefined,
});

export function meetRoutes(on: MemberDoors) {
  // Used for the posts that act on one existing room. Joining by code and the PATCH of a room are
  // registered on the plain doors instead.
  const live = on.unseen('People see a meeting as it is, and nobody comes into one that has ended.');

  on.get('/meet/status', ({ origin }) => meetStatus(origin));
  on.get('/meet/settings', ({ org }) => meetSettings(org));
  on.patch('/meet/settings', meetOrgSettingsSchema, ({ org, user, body }) => updateMeetSettings(org, user, body));

  on.get('/meet/rooms', meetRoomQuerySchema, ({ org, user, query }) => listRooms(org, user, query.filter));
  // No reader is passed to showRoom, so the event of the room is named unless it is cancelled. The
  // lists pass one, and name it to its attendees alone.
  on.post('/meet/rooms', createMeetRoomSchema, ({ org, user, body }) => showRoom(org, createMeetRoom(org, user, body)));
  on.post('/meet/schedule', scheduleMeetSchema, ({ org, user, body }) => showRoom(org, scheduleMeet(org, user, body)));
  // The id may also be a code: ABC-defg-hij is looked up as abc-defg-hij. An unknown one is
  // refused with 404.
  on.get('/meet/rooms/:id', ({ org, params }) => showRoom(org, findRoom(org, params.id)));
  on.patch('/meet/rooms/:id', updateMeetRoomSchema, ({ org, user, params, body }) =>
    showRoom(org, updateRoom(org, user, params.id, body)),
  );
  live.post('/meet/rooms/:id/invite', inviteMeetSchema, ({ org, user, params, body }) =>
    inviteToMeet(org, user, params.id, body),
  );
  on.post('/meet/join', joinMeetRoomSchema, ({ org, user, body, ...asking }) => joinMeet(org, user, body, asking));
  // The room from the path is set after the body is spread, so it wins over a room named there.
  live.post('/meet/rooms/:id/token', meetTokenSchema, ({ org, user, params, body, ...asking }) =>
    joinMeet(org, user, { ...body, room: params.id }, asking),
  );
  live.post('/meet/rooms/:id/actions', hostActionSchema, ({ org, user, params, body }) =>
    showRoom(org, actAsHost(org, user, params.id, body)),
  );
  // The same step as the action “end” above, but void drops the room, so the answer has no
  // content.
  live.post('/meet/rooms/:id/end', ({ org, user, params }) => void actAsHost(org, user, params.id, { action: 'end' }));
  // hostedRoom refuses whoever is neither host nor co-host. Its id is passed on, because params.id
  // may be a code.
  on.get('/meet/rooms/:id/attendance', ({ org, user, params }) =>
    listAttendance(org, hostedRoom(org, user, params.id).id),
  );

  on.get('/meet/recordings', meetRecordingQuerySchema, ({ org, user, query }) =>
    listRecordings(org, user, query.roomId),
  );
  on.get('/meet/recordings/:id', ({ org, user, params }) => getRecording(org, user, params.id));
  on.get('/meet/recordings/:id/content', ({ org, user, params }) => openRecording(org, user, params.id));
  on.unseen('A film does not change.').delete('/meet/recordings/:id', ({ org, user, params }) =>
    deleteRecording(org, user, params.id),
  );

  on.get('/meet/rooms/:id/chat', ({ org, user, params }) => listChat(org, user, params.id));
  live.post('/meet/rooms/:id/chat', meetChatSendSchema, ({ org, user, params, body }) =>
    sendChat(org, user, params.id, body.body),
  );
  live.post('/meet/rooms/:id/breakouts', breakoutCreateSchema, ({ org, user, params, body }) =>
    createBreakouts(org, user, params.id, body),
  );
  live.post('/meet/rooms/:id/breakouts/close', ({ org, user, params }) => closeBreakouts(org, user, params.id));
  live.post('/meet/rooms/:id/breakouts/move', breakoutMoveSchema, ({ org, user, params, body }) =>
    moveToBreakout(org, user, params.id, body),
  );
  live.post('/meet/rooms/:id/breakouts/:group/token', ({ org, user, params, ...asking }) =>
    joinBreakout(org, user, params.id, params.group, asking),
  );
  // Nobody can call in by telephone.
  on.get('/meet/sip/status', () => ({ enabled: false }));
}
