import { Text, View } from 'react-native';

import type { AutomationRun } from '@/shared/automation';
import { paletteStyles } from '@/theme/paletteStyles';
import type { Tone } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Pill } from '@/ui/Pill';

import { formatRunTime } from './sentences';

const STATUSES: Record<string, { text: string; tone: Tone }> = {
  success: { text: 'Succeeded', tone: 'good' },
  failed: { text: 'Failed', tone: 'bad' },
};
const SKIPPED = { text: 'Skipped', tone: 'quiet' } as const;

export function RunCard({ run }: { run: AutomationRun }) {
  const styles = useStyles();
  const { status, ruleName, itemKey, message, eventType, at } = run;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Pill {...(STATUSES[status] ?? SKIPPED)} />
        <Text numberOfLines={1} style={styles.name}>
          {ruleName}
        </Text>
      </View>
      <Text style={styles.text}>
        {itemKey || '—'} · {message?.trim() || eventType || '—'}
      </Text>
      <Text style={styles.time}>{formatRunTime(at)}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    marginHorizontal: spacing.lg,
    marginBottom: spacing.sm,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...typography.text, flex: 1, fontWeight: '700', color: c.text },
  text: { ...typography.note, lineHeight: 18, color: c.text2 },
  time: { ...typography.caption, color: c.muted },
}));
