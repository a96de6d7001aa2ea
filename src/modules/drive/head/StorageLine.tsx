import { Text, View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveUsage } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Meter } from '@/ui/Meter';

import { storageUse } from '../format';

export function StorageLine({ usage }: { usage: DriveUsage }) {
  const styles = useStyles();
  const { percent, caption } = storageUse(usage);
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Text style={styles.title}>Storage</Text>
        <Text style={styles.quota}>{usage.quota === null ? 'Unlimited' : formatBytes(usage.quota)}</Text>
      </View>
      <Meter percent={percent} />
      <Text style={styles.caption}>{caption}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { ...typography.detail, fontWeight: '700', color: c.text },
  quota: { ...typography.detail, color: c.text2 },
  caption: { ...typography.caption, color: c.muted },
}));
