/*
 * Holds the small building blocks that the forms pages share: the page frame, section titles,
 * muted text, labelled choices, fields, chips and status badges. Most are thin wrappers that set
 * defaults on a general component and then spread the caller's props over them.
 */
import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';

import type { FormActionRun, FormStatus } from '@/shared/forms';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Heading } from '@/ui/Heading';
import { Note } from '@/ui/Note';
import { Pill } from '@/ui/Pill';
import { Page } from '@/ui/page/Page';
import { SideBySide } from '@/ui/SideBySide';

/**
 * The frame fixes the title and the lead itself, so callers can't pass them. Without a crumb the
 * page's own name is used, giving "Forms / " and that name.
 */
type ChromeProps = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & { page: string; crumb?: string };

/** The frame of every page: what it is called, and which form it is about. */
export const FormsChrome = ({ page, crumb = page, ...frame }: ChromeProps) => (
  <Page title={page} crumb={`Forms / ${crumb}`} lead="menu" {...frame} />
);

export function SectionTitle({ title, detail, testID }: { title: string; detail?: string; testID?: string }) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <Heading text={title} testID={testID} style={styles.title} />
      {detail && <Muted text={detail} />}
    </View>
  );
}

export const Muted = Note;

/** Chips of which one is chosen, under the name of what they decide. */
export const Choices = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={{ gap: spacing.xs }}>
    <View aria-hidden>
      <Muted text={label} />
    </View>
    <SideBySide label={label}>{children}</SideBySide>
  </View>
);

/**
 * Only a multiline field gets the minimum height. The caller's props are spread last, so a given
 * style replaces that height and a given autoCapitalize wins over "sentences".
 */
export const FormsField = ({ multiline, ...field }: ComponentProps<typeof LabeledField>) => (
  <LabeledField autoCapitalize="sentences" multiline={multiline} style={multiline && LONG} {...field} />
);
const LONG = { minHeight: 96 } as const;

/**
 * The chip is framed unless the caller passes its own value for framed.
 */
export const FormsChip = (props: ComponentProps<typeof Chip>) => <Chip framed {...props} />;

const AMBER = {
  light: { background: '#fff4d6', color: '#8a5a00' },
  dark: { background: '#3a2e10', color: '#f5d48a' },
};

/**
 * Picks its colours by the palette in use, so each of the two schemes keeps its own pair of
 * background and text.
 */
function AmberPill({ text }: { text: string }) {
  const { dark } = useCalPalette();
  return <Pill text={text} {...AMBER[dark ? 'dark' : 'light']} />;
}

export function StatusBadge({ status }: { status: FormStatus }) {
  if (status === 'closed') return <AmberPill text="Closed" />;
  // Closed has been dealt with above, so whatever is not live here is shown as a draft.
  return status === 'live' ? <Pill text="Live" tone="good" /> : <Pill text="Draft" />;
}

/** What came of something: made, failed, or neither. */
export function OutcomeBadge({ status, label }: { status?: FormActionRun['status']; label: string }) {
  // Status may be left out, in which case the amber pill is drawn, as it is for a run that was
  // neither created nor failed.
  if (status === 'created') return <Pill text={label} tone="good" />;
  return status === 'failed' ? <Pill wraps text={label} tone="bad" /> : <AmberPill text={label} />;
}

const useStyles = paletteStyles((c) => ({
  section: { gap: spacing.xs },
  title: { ...typography.title, color: c.text },
}));
