import { inCapitals as pretty } from '@/shared/basics/capitals';
import { daysBetween, formatDate } from '@/shared/basics/days';
import { initials as initialsOf } from '@/shared/directory';
import { GOLD, HUES } from '@/theme/palettes';

export { pretty };

/** The beginning of a long text, for a line or two of a card. */
export const inBrief = (text: string) => text.slice(0, 300).replace(/\s+/g, ' ').trim();

export const channelLabel = (channel: string) => (channel === 'api' ? 'API' : pretty(channel));

const formatted = (options: Intl.DateTimeFormatOptions) => (time?: string | null) =>
  formatDate(new Date(time ?? ''), options);

export const formatWhen = formatted({ day: 'numeric', month: 'short', hour: 'numeric', minute: '2-digit' });
export const formatClock = formatted({ hour: 'numeric', minute: '2-digit' });

/** By when something is due: an hour of today, or the day with it. */
export const formatDue = (time: string) =>
  daysBetween(new Date(Date.now()), new Date(time)) === 0 ? formatClock(time) : formatWhen(time);

/** The initials of a name, else of an address: "team.lead@wickford.test" is "TL". */
export const initials = (name = '', email = '') =>
  initialsOf((name.trim() || email).split('@')[0]?.replace(/[._-]+/g, ' '));

const AVATAR_COLORS = [HUES.green, HUES.blue, HUES.red, '#8B7CFF', GOLD] as const;

/** A colour that stays with whoever has this address. */
export function avatarColor(seed: string) {
  let hash = 0;
  for (let i = 0; i < seed.length; i++) hash = (hash * 33 + seed.charCodeAt(i)) % 2 ** 32;
  return AVATAR_COLORS[hash % AVATAR_COLORS.length] ?? AVATAR_COLORS[0];
}
