import { daysBetween, formatDate } from '@/shared/basics/days';
import type { MeetRecording, MeetRoom } from '@/shared/meet';

const MEET_JOIN_CODE = /^[a-z]{3}-[a-z]{4}-[a-z]{3}$/i;

export const isMeetJoinCode = (text: string) => MEET_JOIN_CODE.test(text.trim());

export const joinCodeHint = (text: string) =>
  isMeetJoinCode(text) ? 'Looks right. Join when you are ready.' : 'Codes look like abc-defg-hij.';

const DAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const MONTHS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

export const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Words for a time, and none for one that cannot be read. */
const worded =
  (words: (date: Date) => string) =>
  (when: string): string => {
    const date = new Date(when);
    return Number.isNaN(date.getTime()) ? '' : words(date);
  };

export const formatMeetClock = worded((date) => {
  const hours = date.getHours();
  return `${hours % 12 || 12}:${twoDigits(date.getMinutes())} ${hours < 12 ? 'AM' : 'PM'}`;
});

export const formatMeetLongDay = worded(
  (date) => `${DAYS[date.getDay()]} ${date.getDate()} ${MONTHS[date.getMonth()]}`,
);

export const formatMeetDayHeading = worded((date) =>
  `${DAYS[date.getDay()]}, ${date.getDate()} ${MONTHS[date.getMonth()]}`.toUpperCase(),
);

export const meetDateBadge = (when: string) => ({
  dow: worded((date) => (DAYS[date.getDay()] ?? '').slice(0, 3).toUpperCase())(when) || '—',
  day: worded((date) => String(date.getDate()))(when) || '—',
});

export function formatMeetWhen(when?: string | null): string {
  if (!when) return '';
  const parts = { weekday: 'short', month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' } as const;
  return formatDate(new Date(when), parts) || when;
}

export function formatDuration(seconds?: number | null): string {
  if (seconds == null || seconds < 0) return '—';
  const minutes = Math.floor(seconds / 60);
  return minutes >= 60
    ? `${Math.floor(minutes / 60)}h ${minutes % 60}m`
    : `${minutes}:${twoDigits(Math.floor(seconds % 60))}`;
}

export const relativeDayPhrase = (when: string, now = new Date()) =>
  worded((date) => {
    const days = daysBetween(now, date);
    if (days > 1) return `in ${days} days`;
    if (days < -1) return `${-days} days ago`;
    return ['yesterday', 'today', 'tomorrow'][days + 1] ?? '';
  })(when);

export const meetWhenLine = ({ scheduledStartAt, hostName }: MeetRoom, now = new Date()) =>
  [
    ...(scheduledStartAt ? [formatMeetClock(scheduledStartAt), relativeDayPhrase(scheduledStartAt, now)] : []),
    `host ${hostName}`,
  ].join(' · ');

/** Whether a time is in this week, which begins on Monday. */
export function isInCurrentWeek(when?: string | null, now = new Date()): boolean {
  const sinceMonday = ((now.getDay() + 6) % 7) + daysBetween(now, new Date(when ?? ''));
  return sinceMonday >= 0 && sinceMonday < 7;
}

/** The day under which a room is listed. */
export const dateOf = ({ scheduledStartAt, createdAt }: MeetRoom) => scheduledStartAt ?? createdAt;

const STATUS_LABELS: Record<string, string> = { live: 'Live', open: 'Open', scheduled: 'Scheduled', ended: 'Ended' };
export const meetStatusLabel = (status: string) => STATUS_LABELS[status] ?? status;

export const startedLine = (status: string) =>
  status === 'live' || status === 'ended' ? meetStatusLabel(status) : 'Not started yet';

const RECORDING_LABELS: Record<string, string> = {
  completed: 'Ready',
  active: 'Recording…',
  pending: 'Pending',
  failed: 'Failed',
};
export const recordingStatusLabel = ({ status }: MeetRecording) => RECORDING_LABELS[status] ?? status;

export const mediaLine = (reachable?: boolean) => (reachable ? 'Media ready' : 'Media offline');

export function deviceHint(micOn: boolean, camOn: boolean): string {
  if (micOn) return camOn ? 'Mic and camera on' : 'Camera off';
  return camOn ? 'Muted' : 'You will join muted with camera off';
}

export function lobbySubtitle({ scheduledStartAt, hostName }: MeetRoom, isHost: boolean): string {
  const host = isHost ? 'you are the host' : `host ${hostName}`;
  if (!scheduledStartAt) return host;
  return [formatMeetLongDay(scheduledStartAt), formatMeetClock(scheduledStartAt), host].join(' · ');
}
