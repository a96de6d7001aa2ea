import Paperclip from 'lucide-react-native/icons/paperclip';
import { Text } from 'react-native';

import { plainName } from '@/shared/basics/plainName';
import type { MailAttachment } from '@/shared/mail';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { SideBySide } from '@/ui/SideBySide';
import { Tappable } from '@/ui/Tappable';

import { formatFileSize } from '../format';

type Props = { attachments: MailAttachment[]; onOpen: (attachment: MailAttachment) => void };

const plainlyNamed = (file: MailAttachment) => ({ ...file, filename: plainName(file.filename) });

export function MailAttachments({ attachments, onOpen }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  return (
    <SideBySide>
      {attachments.map(plainlyNamed).map((attachment) => (
        <Tappable
          key={attachment.id}
          label={`Open ${attachment.filename}`}
          onPress={() => onOpen(attachment)}
          style={styles.chip}
        >
          <Icon icon={Paperclip} color={palette.muted} size={16} />
          <Text numberOfLines={1} style={styles.name}>
            {attachment.filename}
          </Text>
          <Text style={styles.size}>{formatFileSize(attachment.size)}</Text>
        </Tappable>
      ))}
    </SideBySide>
  );
}

const useStyles = paletteStyles((c) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    maxWidth: '100%',
    minHeight: 44,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  name: { flexShrink: 1, ...typography.detail, fontWeight: '600', color: c.text },
  size: { flexShrink: 0, ...typography.caption, color: c.muted },
}));
