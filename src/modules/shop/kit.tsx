import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { KickerField } from '@/ui/forms/KickerField';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { useWordRoom } from '@/ui/useWordRoom';

export { Note } from '@/ui/Note';

/** Names, numbers and policies are no words to correct. */
export const TextField = ({ multiline, ...field }: ComponentProps<typeof KickerField>) => (
  <KickerField autoCorrect={false} multiline={multiline} style={multiline && layout.tall} {...field} />
);

export function ReadField({ label, value }: { label: string; value: string }) {
  const styles = useStyles();
  return (
    <View style={[styles.read, useWordRoom(130)]}>
      <Kicker text={label} />
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

export function CardTitle({ text, right }: { text: string; right?: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.cardTitle}>
      <Heading text={text} style={styles.cardName} />
      {right}
    </View>
  );
}

const layout = StyleSheet.create({
  tall: { minHeight: 110 },
});

const useStyles = paletteStyles((c) => ({
  read: { gap: spacing.sm },
  value: {
    ...typography.body,
    padding: 13,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    color: c.text2,
    backgroundColor: c.input,
  },
  cardTitle: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
  cardName: { ...typography.heading, flex: 1, minWidth: '50%', fontSize: 17, color: c.text },
}));
