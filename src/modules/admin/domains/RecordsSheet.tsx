import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { keysGoInto } from '@/platform/keys/keysGoOn';
import type { DnsRecordHint, OrgDomain } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { useLoaded } from '@/ui/loading/useLoaded';
import { OutlineButton } from '@/ui/OutlineButton';

import { FormSheet } from '../kit';

/** What is to be published at the domain's DNS provider. */
export function RecordsSheet({ domain: { id, domain }, onClose }: { domain: OrgDomain; onClose: () => void }) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  const { data, error } = useLoaded(
    ['admin', 'domain records', id],
    () => apiClient.adminDomainRecords(id),
    'Could not load DNS records.',
    { anew: true },
  );
  const giveUp = useEffectEvent((reason: string) => {
    alert('DNS records', reason);
    onClose();
  });
  useEffect(() => {
    if (error) giveUp(error);
  }, [error]);
  return (
    <FormSheet title="DNS records" onClose={onClose}>
      <Text style={styles.domain}>{domain}</Text>
      {data ? (
        // The records take the place of the button that had the focus.
        <View ref={keysGoInto} style={styles.records}>
          {data.records.map((record) => (
            <RecordBox key={`${record.type} ${record.host}`} {...record} />
          ))}
        </View>
      ) : (
        <ActivityIndicator color={accent} />
      )}
      <OutlineButton title="Close" onPress={onClose} />
    </FormSheet>
  );
}

function RecordBox({ type, host, value, priority, note }: DnsRecordHint) {
  const styles = useStyles();
  return (
    <View style={styles.record}>
      <Text style={styles.type}>{priority == null ? type : `${type} · priority ${priority}`}</Text>
      <Text selectable style={styles.text}>
        Host {host}
      </Text>
      <Text selectable style={styles.text}>
        Value {value}
      </Text>
      {note && <Text style={styles.note}>{note}</Text>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  domain: { ...typography.text, color: c.text2 },
  records: { gap: spacing.lg },
  record: { gap: spacing.xs, padding: spacing.md, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
  type: { ...typography.text, fontWeight: '700', color: c.text },
  text: { ...typography.detail, lineHeight: 20, color: c.text },
  note: { ...typography.caption, color: c.muted },
}));
