import { Text } from 'react-native';

import type { RelayDomain } from '@/shared/relay';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';
import { useCopy } from '@/ui/useCopy';

import { Hint } from './kit';

/** The DNS records to publish for a domain. A tap copies the value. */
export function RecordsCard({ domain: { vmc, poolNote, records } }: { domain: RelayDomain }) {
  const styles = useStyles();
  const { copy } = useCopy();
  const copying = useAction(copy, 'Select the text and copy it.', { alert: 'Could not copy' });
  return (
    <Panel>
      <Hint text={vmc} />
      <Hint text={poolNote} />
      {records.map(({ type, host, value }) => (
        <Tappable key={`${type} ${host}`} label={`Copy ${type} ${host}`} onPress={() => copying.run(value)}>
          <Text style={styles.host}>
            {type} {host}
          </Text>
          <Text selectable style={styles.value}>
            {value}
          </Text>
        </Tappable>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  host: { ...typography.detail, fontWeight: '600', color: c.text },
  value: { ...typography.caption, lineHeight: 18, color: c.text2 },
}));
