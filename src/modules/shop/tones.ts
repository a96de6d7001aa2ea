import { useCalPalette } from '@/theme/appearance.store';

const light = {
  doneBg: '#DDF3E6',
  doneFg: '#1E6B41',
  highBg: '#FDE7DF',
  highFg: '#A8360F',
  noteBg: '#FFF6E0',
  noteLine: '#EFCF85',
  noteFg: '#7A4F00',
  openBg: '#E7F4D2',
  openFg: '#3B6600',
};

const dark: typeof light = {
  doneBg: '#16301F',
  doneFg: '#6FD39A',
  highBg: '#3A1A12',
  highFg: '#FF8A66',
  noteBg: '#231C0C',
  noteLine: '#4A3A14',
  noteFg: '#F6C04A',
  openBg: '#1F3110',
  openFg: '#A8DB3A',
};

/** The colours of what is done, needs somebody (high), is only noted, or is open to buyers. */
export const useTones = () => (useCalPalette().dark ? dark : light);
