/*
 * Offers the button for attaching files and the switch for a read receipt. It holds no state of
 * its own: both controls report to the parent, which must pass the new wantsReceipt back for the
 * switch to show it.
 */
import Paperclip from 'lucide-react-native/icons/paperclip';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = { wantsReceipt: boolean; onAttach: () => void; onWantReceipt: (wantsReceipt: boolean) => void };

/** What goes along with a mail. */
export function ComposeOptions({ wantsReceipt, onAttach, onWantReceipt }: Props) {
  const styles = useStyles();
  const { link } = useCalPalette();
  return (
    <View>
      <Tappable label="Attach" onPress={onAttach} style={styles.attach}>
        <Icon icon={Paperclip} color={link} size={20} />
        <Text style={styles.attachLabel}>Attach</Text>
      </Tappable>
      <Text style={styles.note}>Every file is virus-scanned before it is stored.</Text>
      <SwitchRow title="Ask for a read receipt" value={wantsReceipt} onChange={onWantReceipt} />
    </View>
  );
}

/**
 * Without alignSelf the Attach button would stretch over the full width, and a tap far from its
 * label would open the file picker. The minimum height keeps it easy to hit.
 */
const useStyles = paletteStyles((c) => ({
  attach: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: spacing.sm, minHeight: 44 },
  attachLabel: { ...typography.name, color: c.link },
  note: { ...typography.caption, lineHeight: 17, color: c.muted },
}));
