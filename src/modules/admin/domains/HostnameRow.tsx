import Link from 'lucide-react-native/icons/link';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { CustomHostname } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { IconPlate, StatePill } from '../kit';
import { hostnamePills } from './pills';

type Props = {
  hostname: CustomHostname;
  app: string;
  onVerified: (hostname: CustomHostname) => void;
  onRemoved: () => void;
};

export function HostnameRow({ hostname, app, onVerified, onRemoved }: Props) {
  const { id, hostname: name, dnsVerified, cnameTarget } = hostname;
  const styles = useStyles();
  const { accent } = useCalPalette();

  const verify = useAction(
    async () => onVerified(await apiClient.adminVerifyCustomHostname(id)),
    'Could not check DNS.',
    { alert: 'Verify DNS' },
  );
  const remove = useAction(
    async () => {
      if (!(await confirm({ title: 'Remove custom URL?', message: name, action: 'Remove' }))) return;
      await apiClient.adminRemoveCustomHostname(hostname.id, hostname);
      onRemoved();
    },
    'Could not remove the hostname.',
    { alert: 'Remove failed' },
  );

  return (
    <View style={styles.row}>
      <View style={styles.head}>
        <IconPlate icon={Link} color={accent} />
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.app}>Serves {app}</Text>
        </View>
      </View>
      <SideBySide>
        {hostnamePills(hostname).map((pill) => (
          <StatePill key={pill.label} {...pill} />
        ))}
      </SideBySide>
      {!dnsVerified && (
        <Text selectable style={styles.record}>
          CNAME {name} → {cnameTarget}
        </Text>
      )}
      <SideBySide>
        <OutlineButton
          title={verify.running ? 'Checking…' : 'Verify DNS'}
          of={name}
          saves={verify} // The records may look the same after the check, so the button confirms it.
          done="Checked"
          disabled={verify.running}
          onPress={verify.run}
        />
        <IconButton framed icon={Trash2} label={`Remove ${name}`} onPress={remove.run} />
      </SideBySide>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { gap: spacing.md, paddingTop: spacing.md, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.line2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1 },
  name: { ...typography.text, fontWeight: '700', color: c.text },
  app: { ...typography.note, color: c.text2 },
  record: { ...typography.note, lineHeight: 19, color: c.text2 },
}));
