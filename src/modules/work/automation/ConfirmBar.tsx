import Check from 'lucide-react-native/icons/check';
import Zap from 'lucide-react-native/icons/zap';
import { Text, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';

type Props = { creating: boolean; onCreate: () => void; onCancel: () => void };

const QUESTION = 'This creates a live rule for your projects.';

/** Asks before a template becomes a rule that works. */
export function ConfirmBar({ creating, onCreate, onCancel }: Props) {
  const styles = useStyles();
  return (
    <View role="group" aria-label={QUESTION} tabIndex={-1} ref={keysGoTo} style={styles.bar}>
      <View style={styles.row}>
        <Icon icon={Zap} color={GOLD} size={18} />
        <Text aria-hidden style={styles.text}>
          {QUESTION}
        </Text>
      </View>
      <View style={styles.row}>
        <AccentButton
          compact
          icon={Check}
          title={creating ? 'Creating…' : 'Create rule'}
          testID="automation-template-use"
          loading={creating}
          onPress={onCreate}
        />
        <QuietButton title="Cancel" testID="automation-template-cancel" disabled={creating} onPress={onCancel} />
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  bar: {
    gap: spacing.md,
    padding: spacing.lg,
    borderTopWidth: 1,
    borderTopColor: c.line2,
    backgroundColor: c.sel,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { ...typography.text, flex: 1, color: c.text },
}));
