import {
  createMeetRoomSchema,
  inviteMeetSchema,
  meetOrgSettingsSchema,
  meetRoomQuerySchema,
  scheduleMeetSchema,
  updateMeetRoomSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { createMeetRoom, inviteToRoom, scheduleMeet } from './invitations';
import { findRoom, listRooms, showRoom, updateRoom } from './rooms';
import { meetSettings, updateMeetSettings } from './settings';

export function meetRoutes(on: MemberDoors) {
  on.get('/meet/settings', ({ org }) => meetSettings(org));
  on.patch('/meet/settings', meetOrgSettingsSchema, ({ org, user, body }) => updateMeetSettings(org, user, body));

  on.get('/meet/rooms', meetRoomQuerySchema, ({ org, user, origin, query }) =>
    listRooms(org, user, query.filter, origin),
  );
  on.post('/meet/rooms', createMeetRoomSchema, ({ org, user, origin, body }) =>
    showRoom(org, createMeetRoom(org, user, body, origin), origin),
  );
  on.post('/meet/schedule', scheduleMeetSchema, ({ org, user, origin, body }) =>
    showRoom(org, scheduleMeet(org, user, body, origin), origin),
  );
  on.get('/meet/rooms/:id', ({ org, origin, params }) => showRoom(org, findRoom(org, params.id), origin));
  on.patch('/meet/rooms/:id', updateMeetRoomSchema, ({ org, user, origin, params, body }) =>
    showRoom(org, updateRoom(org, user, params.id, body), origin),
  );
  on.post('/meet/rooms/:id/invite', inviteMeetSchema, ({ org, user, origin, params, body }) =>
    inviteToRoom(org, user, findRoom(org, params.id), body, origin),
  );
}
