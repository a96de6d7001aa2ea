/*
 * Gives the sections of the module their shared building blocks: the page frame, cards, texts,
 * fields and rows of choices. Most are thin layers over the general components that fix a default
 * or a colour. Those that depend on light or dark appearance read the palette through a hook on
 * each render, so they follow a change of it. None keeps a chosen value: the choice components get
 * it from the caller and report a press back.
 */
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { choicesKeys } from '@/platform/keys/arrowKeys';
import { useFocusBack } from '@/platform/keys/keysGoOn';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { InView } from '@/ui/page/InView';
import { Page } from '@/ui/page/Page';
import { Tappable } from '@/ui/Tappable';

type ChromeProps = { page: string; crumb: string; testID: string; children: ReactNode };

/** The frame of every section. */
export function BookingsChrome({ page, crumb, testID, children }: ChromeProps) {
  return (
    <View style={styles.frame} testID={testID}>
      <Page title={page} crumb={`Bookings / ${crumb}`}>
        {children}
      </Page>
    </View>
  );
}

export const BookingsCard = Panel;

/**
 * Editors wrap themselves in this card and are mounted only while open, so the hook's life matches
 * the time the card is on screen.
 */
export function OpenedCard({ children }: { children: ReactNode }) {
  useFocusBack();
  return (
    <InView>
      <Panel>{children}</Panel>
    </InView>
  );
}

/**
 * The caller's props come after the default and win: the email field in TimeStep passes "none" to
 * keep addresses from being capitalised.
 */
export const BookingsField = (field: ComponentProps<typeof LabeledField>) => (
  <LabeledField autoCapitalize="sentences" {...field} />
);

/** Whether a booking page is live. */
export function LivePill({ isLive }: { isLive: boolean }) {
  const { dark } = useCalPalette();
  // GOLD is readable as text on dark only, so the light appearance puts ON_GOLD on a pale ground.
  // A draft gets neither pair, because spreading false adds no props and Pill keeps its own
  // colours.
  const colors = dark ? { background: '#3a2e10', color: GOLD } : { background: '#fff4d6', color: ON_GOLD };
  return (
    <View style={styles.start}>
      <Pill text={isLive ? 'Live' : 'Draft'} {...(isLive && colors)} />
    </View>
  );
}

export const Muted = ({ children }: { children: ReactNode }) => <Text style={useStyles().muted}>{children}</Text>;

/**
 * A given style is applied after the palette's and can override it. The label replaces the visible
 * text for screen readers, and role "heading" also sets level 2.
 */
type StrongProps = { children: ReactNode; style?: StyleProp<TextStyle>; label?: string; role?: 'heading' | 'status' };

/** What a card or a row is called. */
export const Strong = ({ children, style, label, role }: StrongProps) => (
  <Text
    role={role}
    aria-level={role === 'heading' ? 2 : undefined}
    aria-label={label}
    style={[useStyles().strong, style]}
  >
    {children}
  </Text>
);

/**
 * Keeps the two kinds of failure apart: children is for an action that failed, loadError for data
 * that could not be loaded.
 */
type ErrorTextProps = { children?: string | null; loadError?: string | null };

export const ErrorText = ({ children, loadError }: ErrorTextProps) => (
  <ErrorLine text={children} loadError={loadError} />
);

type NameChoiceProps = { name: string; isChosen: boolean; onChoose: () => void };

/** One of several names to choose from. Gold text is readable on dark only. */
export function NameChoice({ name, isChosen, onChoose }: NameChoiceProps) {
  // Needed for the unchosen state alone; a chosen name is GOLD on ON_GOLD, a dark ground in both
  // appearances.
  const { text } = useCalPalette();
  return (
    <View style={styles.choices}>
      <Tappable
        label={name}
        aria-selected={isChosen}
        hitSlop={6}
        onPress={onChoose}
        style={[styles.choice, isChosen && { backgroundColor: ON_GOLD }]}
      >
        <Text numberOfLines={1} style={{ ...typography.name, color: isChosen ? GOLD : text }}>
          {name}
        </Text>
      </Tappable>
    </View>
  );
}

type ChoiceProps<Value> = {
  label: string;
  value: Value;
  /**
   * Should contain the current value: ChipChoice makes the selected chip the only Tab stop, so
   * without a match no chip would be one. The choices helper in options.ts sees to this by adding
   * a missing value to its list.
   */
  options: { value: Value; label: string }[];
  /**
   * Called on every press of a chip, also on the one already chosen.
   */
  onChange: (value: Value) => void;
};

/** A row of choices that scrolls. For keys it is one stop. */
export const ChipChoice = <Value extends string | number>({ label, value, options, onChange }: ChoiceProps<Value>) => (
  <ScrollView
    role="group"
    aria-label={label}
    horizontal
    keyboardShouldPersistTaps="handled"
    showsHorizontalScrollIndicator={false}
    style={styles.chipRow}
    contentContainerStyle={styles.chips}
    {...choicesKeys(1)}
  >
    {options.map((option) => (
      <Chip
        key={option.value}
        label={option.label}
        selected={option.value === value}
        isStop={option.value === value}
        onPress={() => onChange(option.value)}
      />
    ))}
  </ScrollView>
);

export function OptionRow<Value extends string | number>(choice: ChoiceProps<Value>) {
  const { label, value, options } = choice;
  // A value that no option carries is shown as it is: 25 without an option for it reads "25".
  const chosen = options.find((option) => option.value === value)?.label ?? `${value}`;
  return (
    <View style={styles.options}>
      <Strong>{label}</Strong>
      <Strong label={label}>{chosen}</Strong>
      <ChipChoice {...choice} />
    </View>
  );
}

/**
 * A scroll view grows by default, so chipRow sets flexGrow to 0 to stay as high as its chips. In
 * choice, flexShrink lets a long name give way and be cut to one line instead of running out of
 * the row.
 */
const styles = StyleSheet.create({
  frame: { flex: 1 },
  start: { alignSelf: 'flex-start' },
  choices: { flexDirection: 'row', maxWidth: '100%' },
  choice: { flexShrink: 1, paddingVertical: 6, paddingHorizontal: spacing.md, borderRadius: 999 },
  options: { gap: spacing.xs },
  chipRow: { flexGrow: 0 },
  chips: { gap: spacing.sm, paddingVertical: spacing.xs },
});

/**
 * Kept apart from the static styles because these colours come from the palette. It is a hook, so
 * it may be called only while a component renders.
 */
const useStyles = paletteStyles((c) => ({
  muted: { ...typography.note, lineHeight: 18, color: c.muted },
  strong: { ...typography.name, color: c.text },
}));
