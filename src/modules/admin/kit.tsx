import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Sheet } from '@/ui/dialogs/Sheet';
import { Heading } from '@/ui/Heading';
import { Icon, type IconShape } from '@/ui/Icon';
import { Pill } from '@/ui/Pill';
import { Page } from '@/ui/page/Page';
import { ScrollArea } from '@/ui/page/ScrollArea';

/** The frame of the console's screens. */
export const AdminPage = (props: ComponentProps<typeof Page>) => <Page module="Admin Console" lead="menu" {...props} />;

export type PillTone = 'ok' | 'warn' | 'accent' | 'danger' | 'muted';

export function StatePill({ label, tone = 'muted' }: { label: string; tone?: PillTone }) {
  const { newBg, newFg, sel, link, accent, onAccent, danger, tones } = useCalPalette();
  const looks = {
    ok: { background: newBg, color: newFg },
    warn: { background: sel, color: link },
    accent: { background: accent, color: onAccent },
    danger: { background: danger, color: onAccent },
    muted: { background: tones.quiet.bg, color: tones.quiet.fg },
  };
  return <Pill text={label} {...looks[tone]} />;
}

/** An icon on a square of its own. */
export function IconPlate({ icon, color, background }: { icon: IconShape; color: string; background?: string }) {
  const styles = useStyles();
  return (
    <View style={[styles.plate, background && { backgroundColor: background }]}>
      <Icon icon={icon} color={color} size={18} />
    </View>
  );
}

type FormSheetProps = ComponentProps<typeof Sheet> & { title: string; children: ReactNode };

/** A form that rises from the bottom edge. */
export function FormSheet({ title, children, ...sheet }: FormSheetProps) {
  const styles = useStyles();
  return (
    <Sheet name={title} {...sheet}>
      <ScrollArea style={layout.form} contentContainerStyle={styles.form}>
        <Heading text={title} style={styles.formTitle} />
        {children}
      </ScrollArea>
    </Sheet>
  );
}

/** A name for what cannot be typed, such as a row of choices. */
export function FieldLabel({ text, children }: { text: string; children: ReactNode }) {
  const styles = useStyles();
  return (
    <View role="group" aria-label={text} style={styles.field}>
      <Text style={styles.label}>{text}</Text>
      {children}
    </View>
  );
}

const layout = StyleSheet.create({
  form: { flexGrow: 0, flexShrink: 1 },
});

const useStyles = paletteStyles((c) => ({
  plate: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 12,
    backgroundColor: c.dark ? c.raised : c.sel,
  },
  form: { gap: spacing.lg, padding: spacing.xl, paddingTop: spacing.sm },
  field: { gap: spacing.sm },
  label: { ...typography.label, color: c.text2 },
  formTitle: { fontSize: 22, fontWeight: '700', color: c.text },
}));
