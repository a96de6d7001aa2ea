import { type CalPalette, palettes } from '@/theme/palettes';

type Tone = { label: string; background: string; color: string };

const { light, dark } = palettes;
const scheduled = ({ tones }: CalPalette): Tone => ({
  label: 'Scheduled',
  background: tones.new.bg,
  color: tones.new.fg,
});
const SCHEDULED = { light: scheduled(light), dark: scheduled(dark) };

const PILLS: Record<string, { light: Tone; dark: Tone }> = {
  live: {
    light: { label: 'Live', background: '#DDF3E6', color: '#1E6B41' },
    dark: { label: 'Live', background: '#16301F', color: '#6FD39A' },
  },
  open: {
    light: { label: 'Open', background: '#E7F4D2', color: '#3B6600' },
    dark: { label: 'Open', background: '#1F3110', color: '#A8DB3A' },
  },
  ended: {
    light: { label: 'Ended', background: '#E8ECF5', color: '#5B6585' },
    dark: { label: 'Ended', background: '#1A2448', color: '#8792B8' },
  },
};

export const statusPill = (status: string, dark: boolean): Tone =>
  (PILLS[status] ?? SCHEDULED)[dark ? 'dark' : 'light'];

export const noteTone = (dark: boolean) =>
  dark ? { bg: '#231C0C', line: '#4A3A14', fg: '#F6C04A' } : { bg: '#FFF6E0', line: '#EFCF85', fg: '#7A4F00' };
