import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { CustomHostname } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

import { Note } from '../kit';
import { reloadShop } from '../useShopStore';

/** One address of the store, and what its DNS record must say. */
export function MappedHostname({ mapped }: { mapped: CustomHostname }) {
  const styles = useStyles();
  const { note } = useCalPalette().tones;
  const { id, hostname, dnsVerified, cnameTarget } = mapped;
  const check = useAction(async () => {
    await apiClient.adminVerifyCustomHostname(id);
    await reloadShop();
  }, 'DNS could not be checked.');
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
        busy={check.running && 'Checking…'}
        saves={check} // The record may look the same after the check, so the button confirms it.
        done="Checked"
        onPress={check.run}
      />
      <ErrorLine text={check.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  block: { gap: spacing.sm, paddingTop: spacing.md, borderTopWidth: 1, borderTopColor: c.line },
  name: { ...typography.name, color: c.text },
  state: { ...typography.detail, color: c.text2 },
}));
