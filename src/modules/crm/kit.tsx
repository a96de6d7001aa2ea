import { Children, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Chip } from '@/ui/Chip';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Heading } from '@/ui/Heading';
import { Note } from '@/ui/Note';

import { initials } from './format';

/** The colour of good news. On a dark ground its own green cannot be read. */
export function useSuccess() {
  const { dark, tones } = useCalPalette();
  return dark ? tones.good.fg : '#15803d';
}

type CrmChipProps = Pick<ComponentProps<typeof Chip>, 'label' | 'isStop' | 'onPress'> & { on?: boolean };

export const CrmChip = ({ on, ...chip }: CrmChipProps) => <Chip framed selected={on} {...chip} />;

/** A text field of the CRM. Names, amounts and days are no words to correct. */
export const CrmField = ({ multiline, ...field }: ComponentProps<typeof LabeledField>) => (
  <LabeledField autoCorrect={false} multiline={multiline} scrollEnabled style={multiline && layout.tall} {...field} />
);

/** Buttons that share a line. */
export const ButtonRow = ({ children }: { children: ReactNode }) => (
  <View style={layout.buttons}>
    {Children.map(children, (button) => (
      <View style={layout.texts}>{button}</View>
    ))}
  </View>
);

/** What a page is about, and a line about it. */
export const PageHead = ({ title, note }: { title: string; note: string }) => (
  <View style={{ gap: spacing.xs }}>
    <Heading text={title} style={useStyles().pageTitle} />
    <CrmNote text={note} />
  </View>
);

export const CrmNote = Note;

/** Known facts, a line each. Missing ones are left out. */
export const Facts = ({ lines }: { lines: (string | false | null | undefined)[] }) => (
  <View style={layout.facts}>{lines.map((line) => line && <CrmNote key={line} text={line} />)}</View>
);

export function CrmAvatar({ name }: { name: string }) {
  const { sel, text } = useCalPalette();
  return <Avatar letters={initials(name)} background={sel} color={text} />;
}

type PersonProps = { initialsOf: string; name: string; detail: string };

/** The person whom a card is about. Somebody without a name is called by their address, which then stands there once. */
export const PersonHead = ({ initialsOf, name, detail }: PersonProps) => (
  <View style={layout.person}>
    <CrmAvatar name={initialsOf} />
    <View style={layout.texts}>
      <Heading text={name} />
      {detail !== name && <CrmNote text={detail} />}
    </View>
  </View>
);

const layout = StyleSheet.create({
  tall: { minHeight: 120, maxHeight: 280 }, // Whole lists are pasted here, so the field scrolls.
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1 },
  buttons: { flexDirection: 'row', gap: spacing.md },
  facts: { gap: 2 },
});

const useStyles = paletteStyles((c) => ({
  pageTitle: { ...typography.title, color: c.text },
}));
