import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { Text, View } from 'react-native';

import type { MailItem } from '@/shared/mail';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { formatFullDate } from '../format';

type Props = { message: MailItem; onRetry: () => void; retrying: boolean };

/** What has become of the person's own message: why it has not gone out, or who has read it. */
export function DeliveryNotes({ message, onRetry, retrying }: Props) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  const { deliveryStatus, deliveryError, readReceiptRequested, readReceipts } = message;
  return (
    <>
      {deliveryStatus === 'failed' && (
        <View style={styles.failure}>
          <Text role="alert" style={styles.reason}>
            Delivery failed{deliveryError && `: ${deliveryError}`}
          </Text>
          <Tappable label="Retry" disabled={retrying} onPress={onRetry} style={[styles.retry, retrying && styles.off]}>
            <Icon icon={RotateCw} color={accent} size={18} />
            <Text style={styles.retryLabel}>Retry</Text>
          </Tappable>
        </View>
      )}
      {readReceiptRequested && readReceipts.length > 0 && (
        <View style={styles.receipts}>
          <Text style={styles.title}>Read receipt</Text>
          {readReceipts.map(({ email, readAt }) => (
            <Text key={email} style={styles.receipt}>
              {email} {readAt ? `read ${formatFullDate(readAt)}` : 'not yet read'}
            </Text>
          ))}
        </View>
      )}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  failure: {
    gap: spacing.xs,
    paddingTop: spacing.md,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    backgroundColor: c.tones.bad.bg,
  },
  reason: { ...typography.detail, lineHeight: 20, color: c.tones.bad.fg },
  retry: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: spacing.sm, minHeight: 44 },
  off: { opacity: 0.5 },
  retryLabel: { ...typography.detail, fontWeight: '700', color: c.link },
  receipts: { gap: 2, padding: spacing.md, borderRadius: 12, backgroundColor: c.card },
  title: { ...typography.note, fontWeight: '700', color: c.text },
  receipt: { ...typography.note, lineHeight: 18, color: c.text2 },
}));
