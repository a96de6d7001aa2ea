/*
 * Lists the attachments of a letter with their upload state and a button to take each one out. The
 * rows are returned as a bare array, so the parent's layout sets the gap between them and an empty
 * list draws nothing.
 */
import Paperclip from 'lucide-react-native/icons/paperclip';
import X from 'lucide-react-native/icons/x';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { useRowLeft } from '@/ui/lists/useRowLeft';

import { formatFileSize } from '../format';
import type { ComposeAttachment } from './letter';

type Props = { attachments: ComposeAttachment[]; onRemove: (id: string) => void };

/** The files of a mail that is being written. */
export function AttachmentList({ attachments, onRemove }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  // When a row goes, the next one slides into its place, and a second tap on the same spot would
  // take out another file. While hasMoved is true, the remove buttons of all rows are disabled.
  const hasMoved = useRowLeft(attachments.length);
  // Uploading wins over the error, and the error over the size. A new file starts with size 0 and
  // uploading true, so it reads "Uploading…" and not an empty size.
  return attachments.map(({ id, filename, size, uploading, error }) => (
    <View key={id} style={styles.row}>
      <Icon icon={Paperclip} color={error ? palette.danger : palette.muted} size={18} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {filename}
        </Text>
        <Text style={[styles.state, error && styles.error]}>
          {uploading ? 'Uploading…' : (error ?? formatFileSize(size))}
        </Text>
      </View>
      <IconButton icon={X} label={`Remove ${filename}`} disabled={hasMoved} onPress={() => onRemove(id)} />
    </View>
  ));
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.xs,
    paddingLeft: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  texts: { flex: 1 },
  name: { ...typography.detail, fontWeight: '600', color: c.text },
  state: { ...typography.caption, lineHeight: 17, color: c.muted },
  error: { color: c.tones.bad.fg },
}));
