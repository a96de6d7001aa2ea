import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

type Props = { title: string; help?: string; children: ReactNode };

/** Settings that belong together. */
export function SettingsSection({ title, help, children }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <Kicker text={title} />
      {help && <Text style={styles.help}>{help}</Text>}
      {children}
    </View>
  );
}

/** A fact that people copy from here into other apps. */
export function FactRow({ label, value }: { label: string; value: string }) {
  const styles = useStyles();
  return (
    <View style={styles.fact}>
      <Text style={styles.label}>{label}</Text>
      <Text selectable style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  section: { gap: spacing.md, padding: spacing.lg, borderRadius: 16, backgroundColor: c.card },
  help: { ...typography.detail, lineHeight: 20, color: c.text2 },
  fact: { gap: 2 },
  label: { ...typography.caption, color: c.muted },
  value: { ...typography.body, color: c.text },
}));
