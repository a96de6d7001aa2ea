export const MEET_JOIN_POLICIES = ['org', 'authenticated', 'anyone_with_link'] as const;
export const MEET_CREATORS = ['anyone', 'admins'] as const;
export const MEET_ROLES = ['host', 'cohost', 'participant', 'waiting'] as const;
export const MEET_JOIN_STATUSES = ['joined', 'waiting', 'denied'] as const;

/** The script that joins calls: where the server keeps it, and the digest of exactly this version. */
export const LIVEKIT_CLIENT = {
  path: '/meet/livekit-client-2.15.6.js',
  integrity: 'sha384-RtOlK4yIs0igOyDOXqsZv9jMSnZaEJZKgRXXKIIDZcJgjRbBWyNcL2bhN6x4KFrA',
} as const;

type MeetCreators = (typeof MEET_CREATORS)[number];

export type MeetPolicy = {
  lobby: boolean;
  locked: boolean;
  maxParticipants: number;
  allowGuests: boolean;
  joinPolicy: (typeof MEET_JOIN_POLICIES)[number];
  recordingEnabled: boolean;
  captionsEnabled: boolean;
  whoCanCreate: MeetCreators;
};

/** What an organisation has settled for all its meetings. */
export type MeetSettings = {
  defaultLobby: boolean;
  defaultRecordingEnabled: boolean;
  recordingRetentionDays: number;
  whoCanCreate: MeetCreators;
  captionsEnabled: boolean;
  maxParticipantsDefault: number;
};

export const DEFAULT_MEET_POLICY: MeetPolicy = {
  lobby: false,
  locked: false,
  maxParticipants: 100,
  allowGuests: false,
  joinPolicy: 'org',
  recordingEnabled: true,
  captionsEnabled: false,
  whoCanCreate: 'anyone',
};

export const DEFAULT_MEET_ORG_SETTINGS: MeetSettings = {
  defaultLobby: false,
  defaultRecordingEnabled: true,
  recordingRetentionDays: 90,
  whoCanCreate: 'anyone',
  captionsEnabled: false,
  maxParticipantsDefault: 100,
};

/** The code of the meeting in a text with a link to one of ours. */
export const meetingCodeIn = (text: string | null) =>
  text?.match(/\/meet\/r\/([a-z]{3}-[a-z]{4}-[a-z]{3})\b/i)?.[1]?.toLowerCase();

/** Why nobody comes into a meeting any more. What has ended before it was to begin did not take place. */
export const whyClosed = ({ scheduledStartAt, endedAt }: Pick<MeetRoom, 'scheduledStartAt' | 'endedAt'>) =>
  scheduledStartAt && endedAt && endedAt < scheduledStartAt
    ? 'This meeting was called off.'
    : 'This meeting has ended.';

/** Somebody in the waiting room. */
type MeetWaitingEntry = { userId: string; displayName: string };

export type MeetRoom = {
  id: string;
  /** The code that people type to join, such as "abc-defg-hij". */
  code: string;
  title: string;
  status: 'live' | 'open' | 'scheduled' | 'ended';
  hostUserId: string;
  hostName: string;
  coHostUserIds?: string[];
  /** The planned start, or null for a meeting that was started at once. */
  scheduledStartAt: string | null;
  endedAt?: string | null;
  createdAt: string;
  /** The way to join: a whole link, or a path on the web origin. */
  joinPath?: string;
  calendarEventId: string | null;
  recordingActive: boolean;
  waiting: MeetWaitingEntry[];
};

/** Whether the media service, which carries sound and pictures, is there. */
export type MeetStatus = {
  enabled: boolean;
  livekitConfigured: boolean;
  livekitReachable: boolean;
  publicUrl: string | null;
  egressConfigured: boolean;
};

/** Lets a person into the call, into the waiting room, or not at all. */
export type MeetJoinResult = {
  token: string;
  livekitUrl: string;
  roomId: string;
  roomName: string;
  code: string;
  identity: string;
  role: (typeof MEET_ROLES)[number];
  status: (typeof MEET_JOIN_STATUSES)[number];
  room?: MeetRoom;
};

export type MeetInviteResult = { sent: number; failed: unknown[] };

export type MeetRecording = {
  id: string;
  roomTitle: string;
  status: 'completed' | 'active' | 'pending' | 'failed';
  createdAt: string;
  durationSec?: number | null;
  /** The type of the film. Without it, MP4. */
  mime?: string;
};
