import { useState } from 'react';
import { Text } from 'react-native';

import type { CustomHostname, MappableModule } from '@/shared/admin';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { Heading } from '@/ui/Heading';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';

import { AddHostnameSheet } from './AddHostnameSheet';
import { NO_ADDRESS } from './address';
import { HostnameRow } from './HostnameRow';

type Props = {
  /** The names of the verified domains. */
  domains: string[];
  hostnames: CustomHostname[];
  modules: MappableModule[];
  onAdded: (hostname: CustomHostname) => void;
  onVerified: (hostname: CustomHostname) => void;
  onRemoved: (id: string) => void;
};

/** The addresses of the organisation's own that serve its apps. */
export function HostnamesCard({ domains, hostnames, modules, onAdded, onVerified, onRemoved }: Props) {
  const styles = useStyles();
  const { values: address, change } = useKeptForm('admin/domains/newAddress', NO_ADDRESS);
  const [isAdding, setAdding] = useState(false);
  const labelOf = (moduleKey: string) => modules.find(({ key }) => key === moduleKey)?.label ?? moduleKey;
  return (
    <Panel>
      <Heading text="Custom URLs" />
      <Text style={styles.lede}>Serve Quorvane apps under your own branded hostnames.</Text>
      <OutlineButton title="+  Add custom URL" disabled={domains.length === 0} onPress={() => setAdding(true)} />
      {domains.length === 0 && <Text style={styles.note}>Verify a domain before adding a custom URL.</Text>}
      {hostnames.map((hostname) => (
        <HostnameRow
          key={hostname.id}
          hostname={hostname}
          app={labelOf(hostname.moduleKey)}
          onVerified={onVerified}
          onRemoved={() => onRemoved(hostname.id)}
        />
      ))}
      {domains.length > 0 && hostnames.length === 0 && <Text style={styles.note}>No custom URLs yet.</Text>}
      {isAdding && (
        <AddHostnameSheet
          address={{
            ...address,
            domain: address.domain || (domains[0] ?? ''),
            moduleKey: address.moduleKey || (modules[0]?.key ?? ''),
          }}
          domains={domains}
          modules={modules}
          onChange={change}
          onAdded={onAdded}
          onClose={() => setAdding(false)}
        />
      )}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  lede: { ...typography.detail, lineHeight: 20, color: c.text2 },
  note: { ...typography.detail, color: c.muted },
}));
