import type { ComponentProps } from 'react';

import { Page } from '@/ui/Page';
import { Pill as PlainPill } from '@/ui/Pill';

const TONES = {
  high: { light: { bg: '#FDE7DF', fg: '#A8360F' }, dark: { bg: '#3A1A12', fg: '#FF8A66' } },
  new: { light: { bg: '#DDF1FB', fg: '#035E8C' }, dark: { bg: '#0B2A3D', fg: '#5CC8F5' } },
  warn: { light: { bg: '#FFE9D2', fg: '#9A4A00' }, dark: { bg: '#3A2410', fg: '#FFAE5C' } },
};

/** The colours of labels ("high"), matches ("new") and suggestions ("warn"). */
export const toneColors = (dark: boolean, tone: keyof typeof TONES) => TONES[tone][dark ? 'dark' : 'light'];

export const Pill = ({ label, bg, fg }: { label: string; bg: string; fg: string }) => (
  <PlainPill text={label} background={bg} color={fg} />
);

/** The frame of the address book's screens, all of which lead to the drawer. */
export const ContactsPage = (page: Omit<ComponentProps<typeof Page>, 'module' | 'lead'>) => (
  <Page module="Contacts" lead="menu" retry="Try again" {...page} />
);
