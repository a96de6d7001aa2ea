import type { CalPalette } from '@/theme/palettes';

const ENDED = { light: { bg: '#E8ECF5', fg: '#5B6585' }, dark: { bg: '#1A2448', fg: '#8792B8' } };

/** What a room's state is called, and in which colours. */
export function statusPill(status: string, { dark, tones }: CalPalette) {
  if (status === 'live') return { label: 'Live', tone: tones.good };
  if (status === 'open') return { label: 'Open', tone: tones.open };
  if (status === 'ended') return { label: 'Ended', tone: ENDED[dark ? 'dark' : 'light'] };
  return { label: 'Scheduled', tone: tones.new };
}
