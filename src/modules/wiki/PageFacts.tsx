import { Text } from 'react-native';

import type { WikiPageDetail, WikiPageLink } from '@/shared/wiki';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

import { Paragraph } from './kit';

type Props = { page: WikiPageDetail; onOpen: (page: WikiPageLink) => void };

/** What holds until a newer text is approved, what a page shows of other modules, who links to it, and which of its own links lead nowhere. */
export function PageFacts({ page: { approved, blocks, backlinks, broken, deskNote }, onOpen }: Props) {
  const styles = useStyles();
  return (
    <>
      {approved && (
        <Panel>
          <Heading text="Approved text" />
          <Paragraph>{approved}</Paragraph>
        </Panel>
      )}
      {deskNote && <Paragraph>{deskNote}</Paragraph>}
      {blocks.map(({ source, label, count, note }) => (
        <Panel key={`${source} ${label}`}>
          <Text style={styles.label}>{count === null ? label : `${label} · ${count}`}</Text>
          <Paragraph>{note}</Paragraph>
        </Panel>
      ))}
      {backlinks.map((other) => (
        <TextLink key={other.id} title={`Backlink: ${other.title}`} onPress={() => onOpen(other)} />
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
  broken: { ...typography.detail, color: c.tones.bad.fg },
}));
