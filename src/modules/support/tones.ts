type Pair = { bg: string; fg: string };
type Tones<Tone> = { light: Tone; dark: Tone };

const moving: Tones<Pair> = { light: { bg: '#E7F4D2', fg: '#3B6600' }, dark: { bg: '#1F3110', fg: '#A8DB3A' } };
const waiting: Tones<Pair> = { light: { bg: '#FFF6E0', fg: '#7A4F00' }, dark: { bg: '#231C0C', fg: '#F6C04A' } };
const over: Tones<Pair> = { light: { bg: '#EEF1F8', fg: '#475070' }, dark: { bg: '#16214A', fg: '#B5BED8' } };

const STATUSES: Record<string, Tones<Pair>> = {
  open: moving,
  solved: moving,
  new: { light: { bg: '#DDF1FB', fg: '#035E8C' }, dark: { bg: '#0B2A3D', fg: '#5CC8F5' } },
  pending: waiting,
  on_hold: waiting,
};

const pressing = {
  light: { bg: '#FDE7DF', fg: '#A8360F', border: '#F4B9A6' },
  dark: { bg: '#3A1A12', fg: '#FF8A66', border: '#5A2A1C' },
};
const ordinary = {
  light: { bg: 'transparent', fg: '#475070', border: '#D3DAE8' },
  dark: { bg: 'transparent', fg: '#B5BED8', border: '#222E5A' },
};

const NOTES = {
  light: { bg: '#FFF6E0', line: '#EFCF85', fg: '#7A4F00', tag: '#FCE9BB' },
  dark: { bg: '#231C0C', line: '#4A3A14', fg: '#F6C04A', tag: '#2E2410' },
};

const mode = (dark: boolean) => (dark ? 'dark' : 'light');

export const statusTone = (status: string, dark: boolean) => (STATUSES[status] ?? over)[mode(dark)];

export const priorityTone = (priority: string, dark: boolean) =>
  (['high', 'urgent'].includes(priority) ? pressing : ordinary)[mode(dark)];

/** The amber of internal notes and of drafts. */
export const noteColors = (dark: boolean) => NOTES[mode(dark)];
