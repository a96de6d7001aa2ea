import Download from 'lucide-react-native/icons/download';
import { StyleSheet, Text, View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import { formatDate } from '@/shared/basics/days';
import type { DriveVersion } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

type Props = {
  version: DriveVersion;
  /** The version that is being restored: this one, or another. */
  restoringId?: string;
  onDownload: () => Promise<unknown>;
  onRestore?: () => void;
};

const time = (instant: string) => formatDate(new Date(instant), { dateStyle: 'medium', timeStyle: 'short' });

export function VersionRow({ version, restoringId, onDownload, onRestore }: Props) {
  const styles = useStyles();
  const { link } = useCalPalette();
  const { versionId, createdAt, size, current } = version;
  const download = useAction(onDownload);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.time}>
          {time(createdAt)}
          {current && ' · Current'}
        </Text>
        <Text style={styles.size}>{formatBytes(size)}</Text>
      </View>
      <IconButton
        icon={Download}
        label="Download version"
        of={time(createdAt)}
        disabled={download.running || restoringId === versionId}
        onPress={download.run}
      />
      {!current && onRestore && (
        <QuietButton
          title="Restore"
          of={time(createdAt)}
          color={link}
          disabled={restoringId !== undefined}
          onPress={onRestore}
        />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 64,
    paddingHorizontal: spacing.xl,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  texts: { flex: 1, gap: 2 },
  time: { ...typography.text, fontWeight: '600', color: c.text },
  size: { ...typography.note, color: c.muted },
}));
