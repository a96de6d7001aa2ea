import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/LabeledField';
import { Page } from '@/ui/Page';
import { Sheet } from '@/ui/Sheet';

import { initials } from './format';

/** Good news, in both appearances. */
export const SUCCESS = '#15803d';

/** The frame of the CRM's screens. */
export const CrmScreen = (props: Omit<ComponentProps<typeof Page>, 'module' | 'menuLabel' | 'retry'>) => (
  <Page module="CRM" menuLabel="CRM menu" retry="Try again" {...props} />
);

type SheetProps = ComponentProps<typeof Sheet> & { error: string | null };

/** A form over a screen. */
export const CrmSheet = ({ error, children, ...sheet }: SheetProps) => (
  <Sheet tall {...sheet}>
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={layout.form}>
      <ErrorLine text={error} />
      {children}
    </ScrollView>
  </Sheet>
);

/** Names, amounts and days are no words to correct. */
export const CrmField = ({ multiline, ...field }: ComponentProps<typeof LabeledField>) => (
  <LabeledField autoCorrect={false} multiline={multiline} style={multiline && layout.tall} {...field} />
);

export const CrmChip = ({ on, ...chip }: { label: string; on: boolean; onPress: () => void }) => (
  <Chip framed selected={on} {...chip} />
);

export const ChipRow = ({ children }: { children: ReactNode }) => <View style={layout.chips}>{children}</View>;

export const Heading = ({ text }: { text: string }) => (
  <Text role="heading" style={useStyles().heading}>
    {text}
  </Text>
);

export const CrmNote = ({ text, color }: { text: string; color?: string }) => (
  <Text style={[useStyles().note, color !== undefined && { color }]}>{text}</Text>
);

export function CrmAvatar({ name }: { name: string }) {
  const { sel, text } = useCalPalette();
  return <Avatar letters={initials(name)} background={sel} color={text} />;
}

type KpiProps = { label: string; value: string; hint: string; hintColor?: string };

/** A figure, two to a row. */
export function CrmKpi({ label, value, hint, hintColor }: KpiProps) {
  const styles = useStyles();
  return (
    <View style={styles.kpi}>
      <Text style={styles.kpiLabel}>{label}</Text>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.kpiValue}>
        {value}
      </Text>
      <Text style={[styles.kpiHint, hintColor !== undefined && { color: hintColor }]}>{hint}</Text>
    </View>
  );
}

export const KpiRow = ({ children }: { children: ReactNode }) => <View style={layout.kpis}>{children}</View>;

/** A thin bar, filled to so many percent. */
export const Bar = ({ percent }: { percent: number }) => (
  <View aria-hidden style={useStyles().bar}>
    <View style={[useStyles().filled, { width: `${percent}%` }]} />
  </View>
);

const layout = StyleSheet.create({
  form: { gap: spacing.lg, padding: spacing.xl, paddingBottom: spacing.xxxl },
  tall: { minHeight: 120, textAlignVertical: 'top' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  kpis: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.md },
});

const useStyles = paletteStyles((c) => ({
  heading: { ...typography.title, color: c.text },
  note: { ...typography.detail, lineHeight: 20, color: c.text2 },
  kpi: {
    width: '48%',
    gap: 2,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  kpiLabel: { ...typography.caption, color: c.muted },
  kpiValue: { ...typography.title, fontSize: 22, color: c.text },
  kpiHint: { ...typography.caption, lineHeight: 17, color: c.text2 },
  bar: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: c.line },
  filled: { height: 6, borderRadius: 3, backgroundColor: c.accent },
}));
