import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { OrgDomain } from '@/shared/admin';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { StatePill } from '../kit';
import { domainPills } from './pills';

type Props = {
  domain: OrgDomain;
  onOpenRecords: () => void;
  onVerified: (domain: OrgDomain) => void;
  /** Is called when something has changed that other domains show, too. */
  onChanged: () => Promise<unknown>;
};

export function DomainCard({ domain, onOpenRecords, onVerified, onChanged }: Props) {
  const { id, domain: name, verified, isPrimary } = domain;
  const styles = useStyles();

  const verify = useAction(
    async () => {
      const answer = await apiClient.adminVerifyDomain(id, 'dns-txt');
      onVerified(answer);
      alert(answer.verified ? 'Verified' : 'Not verified', answer.domain);
    },
    'Could not verify the domain.',
    { alert: 'Verify failed' },
  );
  const makePrimary = useAction(
    async () => {
      await apiClient.adminSetPrimaryDomain(id);
      await onChanged();
    },
    'Could not set the primary domain.',
    { alert: 'Primary domain' },
  );
  const remove = useAction(
    async () => {
      if (!(await confirm({ title: 'Remove domain?', message: name, action: 'Remove' }))) return;
      await apiClient.adminRemoveDomain(domain.id, domain);
      await onChanged();
    },
    'Could not remove the domain.',
    { alert: 'Remove failed' },
  );

  return (
    <View style={[styles.card, isPrimary && styles.primary]}>
      <Text style={styles.name}>{name}</Text>
      <SideBySide>
        {domainPills(domain).map((pill) => (
          <StatePill key={pill.label} {...pill} />
        ))}
      </SideBySide>
      <SideBySide>
        <OutlineButton title="DNS records" of={name} onPress={onOpenRecords} />
        {!verified && (
          <OutlineButton
            title={verify.running ? 'Checking…' : 'Verify'}
            of={name}
            disabled={verify.running}
            onPress={verify.run}
          />
        )}
        {verified && !isPrimary && <OutlineButton title="Make primary" of={name} onPress={makePrimary.run} />}
        {!isPrimary && <IconButton framed icon={Trash2} label={`Remove ${name}`} onPress={remove.run} />}
      </SideBySide>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  primary: { borderColor: c.accent },
  name: { ...typography.heading, color: c.text },
}));
