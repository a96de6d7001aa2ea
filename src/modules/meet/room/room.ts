/*
 * Turns the answer to a join request into a phase of the meeting screen, and the state of a call
 * into short texts. The functions keep no state, so the same input gives the same result. In
 * phaseFromJoined the order of the checks decides which reason a person reads.
 */
import { type MeetInviteResult, type MeetJoinResult, type MeetRoom, whyClosed } from '@/shared/meet';

export type MeetRoomPhase = 'loading' | 'prejoin' | 'lobby' | 'incall' | 'error';
export type MeetMediaState = 'connecting' | 'connected' | 'reconnecting' | 'failed';

const NO_TOKEN = 'No media token returned. Is LiveKit configured?';

/** Where an answer to a request to join leads, and what the screen says there. */
export function phaseFromJoined(
  joined?: MeetJoinResult,
  denied = 'You were not admitted to this meeting.',
): { phase: MeetRoomPhase; error: string | null } {
  if (!joined) return { phase: 'loading', error: null };
  const { status, token, livekitUrl, room } = joined;
  // Comes before the status checks: a denied person whose meeting is over reads why it closed, not
  // that they were refused.
  if (room?.status === 'ended') return { phase: 'error', error: whyClosed(room) };
  if (status === 'waiting') return { phase: 'lobby', error: null };
  if (status === 'denied') return { phase: 'error', error: denied };
  if (!token || !livekitUrl) return { phase: 'error', error: NO_TOKEN };
  // A status other than "joined" stays outside even with a complete ticket, and JoinRefused then
  // shows its general text for the null error.
  return { phase: status === 'joined' ? 'incall' : 'error', error: null };
}

/**
 * Without a user id nobody counts as host; a missing list of co-hosts counts as empty.
 */
export const isRoomHost = ({ hostUserId, coHostUserIds = [] }: MeetRoom, userId?: string) =>
  userId !== undefined && [hostUserId, ...coHostUserIds].includes(userId);

export function statusLine(media: MeetMediaState, participants: number): string {
  if (media === 'connecting') return 'Connecting media…';
  if (media === 'reconnecting') return 'Reconnecting…';
  if (media === 'failed') return 'Connection failed';
  // The call page reports 0 when it cannot read its room, and useCall starts from 0.
  return participants > 0 ? `${participants} in call` : 'Connected';
}

export const inviteSummary = ({ sent, failed }: MeetInviteResult) =>
  `${sent} sent${failed.length > 0 ? `, ${failed.length} failed` : ''}`;
