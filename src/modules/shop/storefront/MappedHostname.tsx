import { Text, View } from 'react-native';

import type { CustomHostname } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { Note, OutlineButton } from '../kit';

type Props = { mapped: CustomHostname; isChecking: boolean; error: string | null; onCheck: () => void };

/** One address of the store, and what its DNS record must say. */
export function MappedHostname({ mapped, isChecking, error, onCheck }: Props) {
  const styles = useStyles();
  const { note } = useCalPalette().tones;
  const { hostname, dnsVerified, cnameTarget } = mapped;
  return (
    <View style={styles.block}>
      <Text selectable style={styles.name}>
        {hostname}
      </Text>
      <Text selectable style={styles.state}>
        {dnsVerified ? 'DNS verified' : `CNAME to ${cnameTarget}`}
      </Text>
      {!dnsVerified && (
        <Note text="Add the DNS record shown next, then the check turns green once it verifies." color={note.fg} />
      )}
      <OutlineButton
        title="Check DNS"
        of={hostname}
        busy={isChecking && 'Checking…'}
        saves={{ running: isChecking, error }} // The record may say what it said before.
        done="Checked"
        onPress={onCheck}
      />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  block: { gap: spacing.sm, paddingTop: spacing.md, borderTopWidth: 1, borderTopColor: c.line },
  name: { ...typography.name, color: c.text },
  state: { ...typography.detail, color: c.text2 },
}));
