import { palettes } from '@/theme/palettes';

const STATUSES = { open: 'open', solved: 'open', new: 'new', pending: 'note', on_hold: 'note' } as const;
const over = { light: { bg: '#EEF1F8', fg: '#475070' }, dark: { bg: '#16214A', fg: '#B5BED8' } };

const { light, dark: night } = palettes;
const pressing = {
  light: { ...light.tones.bad, border: '#F4B9A6' },
  dark: { ...night.tones.bad, border: '#5A2A1C' },
};
const ordinary = {
  light: { bg: 'transparent', fg: light.text2, border: light.line2 },
  dark: { bg: 'transparent', fg: night.text2, border: night.line2 },
};
const notes = { light: { ...light.tones.note, tag: '#FCE9BB' }, dark: { ...night.tones.note, tag: '#2E2410' } };

const mode = (dark: boolean) => (dark ? 'dark' : 'light');

export const statusTone = (status: string, dark: boolean) =>
  status in STATUSES ? palettes[mode(dark)].tones[STATUSES[status as keyof typeof STATUSES]] : over[mode(dark)];

export const priorityTone = (priority: string, dark: boolean) =>
  (['high', 'urgent'].includes(priority) ? pressing : ordinary)[mode(dark)];

/** The amber of internal notes and of drafts. */
export const noteColors = (dark: boolean) => notes[mode(dark)];
