import { z } from 'zod';

import { anyValue, dateTime, endBeforeStart, text, trimmed, trimmedEmail } from './fields.rules';
import { MEET_CREATORS, MEET_JOIN_POLICIES, MEET_JOIN_STATUSES, MEET_ROLES } from './meet';

const userIds = (most: number) => z.array(text(0, 64)).max(most).optional();
const emails = () => z.array(z.email().max(200)).max(50).optional();

const inOrder = (start?: string | null, end?: string | null) => !start || !end || Date.parse(start) <= Date.parse(end);

export const meetPolicySchema = z.object({
  lobby: z.boolean().optional(),
  locked: z.boolean().optional(),
  maxParticipants: z.int().min(2).max(500).optional(),
  allowGuests: z.boolean().optional(),
  joinPolicy: z.enum(MEET_JOIN_POLICIES).optional(),
  recordingEnabled: z.boolean().optional(),
  captionsEnabled: z.boolean().optional(),
  whoCanCreate: z.enum(MEET_CREATORS).optional(),
});

export const meetOrgSettingsSchema = z.object({
  defaultLobby: z.boolean().optional(),
  defaultRecordingEnabled: z.boolean().optional(),
  recordingRetentionDays: z.int().min(1).max(3650).optional(),
  whoCanCreate: z.enum(MEET_CREATORS).optional(),
  captionsEnabled: z.boolean().optional(),
  maxParticipantsDefault: z.int().min(2).max(500).optional(),
});
export type MeetOrgSettings = z.input<typeof meetOrgSettingsSchema>;

export const createMeetRoomSchema = z
  .object({
    title: trimmed(0, 200).optional(),
    scheduledStartAt: dateTime().nullish(),
    scheduledEndAt: dateTime().nullish(),
    withCalendar: z.boolean().optional(),
    inviteEmails: emails(),
    inviteUserIds: userIds(100),
    policy: meetPolicySchema.optional(),
    scheduled: z.boolean().optional(),
  })
  .refine((room) => inOrder(room.scheduledStartAt, room.scheduledEndAt), endBeforeStart('scheduledEndAt'));
export type CreateMeetRoom = z.input<typeof createMeetRoomSchema>;

export const updateMeetRoomSchema = z
  .object({
    title: trimmed(1, 200).optional(),
    policy: meetPolicySchema.optional(),
    coHostUserIds: userIds(20),
    scheduledStartAt: dateTime().nullish(),
    scheduledEndAt: dateTime().nullish(),
  })
  .refine((room) => inOrder(room.scheduledStartAt, room.scheduledEndAt), endBeforeStart('scheduledEndAt'));
export type UpdateMeetRoom = z.input<typeof updateMeetRoomSchema>;

export const meetRoomQuerySchema = z.object({ filter: z.enum(['upcoming', 'recent']).optional() });

export const meetRecordingQuerySchema = z.object({ roomId: text(1).optional() });

/** The request to join a room, which is named by its id or its code. */
export const joinMeetRoomSchema = z.object({ room: trimmed(1, 64), displayName: trimmed(0, 100).optional() });
export type JoinMeetRoom = z.input<typeof joinMeetRoomSchema>;
export const meetTokenSchema = joinMeetRoomSchema.omit({ room: true });

export const meetTokenResponseSchema = z.object({
  token: z.string(),
  livekitUrl: z.string(),
  roomId: z.string(),
  roomName: z.string(),
  code: z.string(),
  identity: z.string(),
  role: z.enum(MEET_ROLES),
  status: z.enum(MEET_JOIN_STATUSES),
  room: anyValue(),
});

const HOST_ACTIONS = [
  'mute',
  'mute_all',
  'remove',
  'lock',
  'unlock',
  'admit',
  'deny',
  'promote_cohost',
  'demote_cohost',
  'end',
  'start_recording',
  'stop_recording',
] as const;

export const hostActionSchema = z.object({
  action: z.enum(HOST_ACTIONS),
  targetUserId: text(0, 64).optional(),
  trackSid: text(0, 128).optional(),
});
export type HostAction = z.input<typeof hostActionSchema>;

export const breakoutCreateSchema = z.object({
  count: z.int().min(1).max(20),
  assignments: z
    .array(z.array(text(0, 64)).max(500))
    .max(20)
    .optional(),
  durationMin: z.int().min(1).max(180).optional(),
});
export type BreakoutCreate = z.input<typeof breakoutCreateSchema>;

export const breakoutMoveSchema = z.object({ userId: text(0, 64), breakoutRoomId: text(0, 64).nullable() });
export type BreakoutMove = z.input<typeof breakoutMoveSchema>;

export const meetChatSendSchema = z.object({ body: trimmed(1, 2000) });

export const scheduleMeetSchema = z
  .object({
    title: trimmed(1, 200),
    startAt: dateTime(),
    endAt: dateTime(),
    /** The host's time zone, in which the letters name the time. */
    timezone: text(1, 64).optional(),
    description: text(0, 5000).nullish(),
    inviteEmails: emails(),
    inviteUserIds: userIds(100),
    policy: meetPolicySchema.optional(),
    recurrence: z
      .object({
        frequency: z.enum(['daily', 'weekly', 'monthly']),
        interval: z.int().min(1).max(30).optional(),
        until: dateTime().nullish(),
        count: z.int().min(1).max(100).optional(),
      })
      .nullish(),
  })
  .refine(({ startAt, endAt }) => inOrder(startAt, endAt), endBeforeStart('endAt'));
export type ScheduleMeet = z.input<typeof scheduleMeetSchema>;

export const inviteMeetSchema = z
  .object({ emails: z.array(trimmedEmail(200)).max(50).optional(), userIds: userIds(100) })
  .refine(({ emails, userIds }) => emails?.length || userIds?.length, 'Add at least one person or email address');
export type InviteMeet = z.input<typeof inviteMeetSchema>;

/** What the media service reports of a call. */
export const livekitWebhookStubSchema = z.looseObject({
  event: z.string().optional(),
  room: z.record(z.string(), z.unknown()).optional(),
  participant: z.record(z.string(), z.unknown()).optional(),
  egressInfo: z.record(z.string(), z.unknown()).optional(),
});
