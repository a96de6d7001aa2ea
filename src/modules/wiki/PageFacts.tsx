import { Text } from 'react-native';

import type { WikiPageDetail, WikiPageLink } from '@/shared/wiki';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { Paragraph } from './kit';

type Props = { page: WikiPageDetail; onOpen: (page: WikiPageLink) => void };

/** What a page shows of other modules, who links to it, and which of its own links lead nowhere. */
export function PageFacts({ page: { blocks, backlinks, broken }, onOpen }: Props) {
  const styles = useStyles();
  return (
    <>
      {blocks.map(({ source, label, count, note }) => (
        <Panel key={`${source} ${label}`}>
          <Text style={styles.label}>{count === null ? label : `${label} · ${count}`}</Text>
          <Paragraph>{note}</Paragraph>
        </Panel>
      ))}
      {backlinks.map((other) => (
        <Tappable key={other.id} label={`Backlink: ${other.title}`} onPress={() => onOpen(other)} style={styles.link}>
          <Text style={styles.linkText}>Backlink: {other.title}</Text>
        </Tappable>
      ))}
      {broken.map((name) => (
        <Text key={name} style={styles.broken}>
          Broken [[{name}]]
        </Text>
      ))}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  label: { ...typography.name, fontWeight: '700', color: c.text },
  link: { justifyContent: 'center', minHeight: 44 },
  linkText: { ...typography.detail, fontWeight: '600', color: c.link },
  broken: { ...typography.detail, color: c.danger },
}));
