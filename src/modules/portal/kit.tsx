import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Button, type ButtonProps } from '@/ui/Button';
import { Sheet } from '@/ui/dialogs/Sheet';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Heading } from '@/ui/Heading';
import type { LoadState } from '@/ui/loading/useLoaded';
import { Note } from '@/ui/Note';
import { Page } from '@/ui/page/Page';
import { ScrollArea } from '@/ui/page/ScrollArea';

type ScreenProps = Pick<ComponentProps<typeof Page>, 'scroller' | 'rows' | 'children'> & {
  page: string;
  back?: boolean;
  loaded?: LoadState & { hasNone?: boolean };
};

/** The frame of the portal's screens. It says in the module's quiet voice why there is nothing to work on. */
export function PortalScreen({ page, back = false, loaded, children, ...frame }: ScreenProps) {
  return (
    <Page
      module="Portal"
      title={page}
      menuLabel="Portal menu"
      lead={back ? 'back' : 'menu'}
      loaded={loaded && { ...loaded, error: null }}
      {...frame}
    >
      <PortalError loadError={loaded?.error} />
      {loaded?.hasNone && <PortalNote text="Create a portal from Portals first." />}
      {children}
    </Page>
  );
}

type PortalButtonProps = Omit<ButtonProps, 'variant' | 'color'> & {
  tone?: 'gold' | 'outline' | 'danger';
};

export function PortalButton({ tone = 'gold', ...button }: PortalButtonProps) {
  const { accent, onAccent, text, line2, danger, tones: states } = useCalPalette();
  const tones = {
    gold: { color: accent, labelColor: onAccent },
    outline: { variant: 'ghost', color: text, borderColor: line2 },
    danger: { variant: 'ghost', color: states.bad.fg, borderColor: danger },
  } as const;
  return <Button {...tones[tone]} {...button} />;
}

/** Names, paths and Markdown are no words to correct. */
export const PortalField = ({ multiline, ...field }: ComponentProps<typeof LabeledField>) => (
  <LabeledField autoCorrect={false} multiline={multiline} style={multiline && layout.tall} {...field} />
);

export const PortalSheet = ({ children, ...sheet }: ComponentProps<typeof Sheet>) => (
  <Sheet tall {...sheet}>
    <ScrollArea contentContainerStyle={layout.form}>{children}</ScrollArea>
  </Sheet>
);

type CardProps = {
  selected?: boolean;
  /** The card's button, a little apart from its texts. */
  foot?: ReactNode;
  children: ReactNode;
};

export function PortalCard({ selected, foot, children }: CardProps) {
  const styles = useStyles();
  return (
    <View style={[styles.card, selected && styles.selected]}>
      {children}
      {foot && <View style={layout.foot}>{foot}</View>}
    </View>
  );
}

/** What a card is about. */
export const CardTitle = ({ text }: { text: string }) => <Heading text={text} style={useStyles().title} />;

/** A note: a remark, a count or a result. */
export const PortalNote = Note;

/** Why something failed, in the module's quiet voice. */
export const PortalError = (error: Omit<ComponentProps<typeof ErrorLine>, 'color'>) => (
  <ErrorLine {...error} color={useCalPalette().text2} />
);

const layout = StyleSheet.create({
  tall: { minHeight: 140 },
  foot: { paddingTop: spacing.md },
  form: { gap: spacing.lg, padding: spacing.xl, paddingBottom: spacing.xxxl },
});

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  selected: { borderColor: c.accent },
  title: { ...typography.name, fontWeight: '700', color: c.text },
}));
