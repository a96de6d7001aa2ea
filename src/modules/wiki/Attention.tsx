import { Text, View } from 'react-native';

import type { WikiOverview } from '@/shared/wiki';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { Paragraph } from './kit';

type Item = WikiOverview['attention'][number];

/** What waits for the person. */
export function Attention({ items, onOpen }: { items: Item[]; onOpen: (item: Item) => void }) {
  const styles = useStyles();
  return (
    <Panel>
      <Heading text="Needs your attention" />
      {items.length === 0 && <Paragraph>Nothing is waiting.</Paragraph>}
      {items.map((item) => (
        <Tappable
          key={`${item.kind} ${item.pageId ?? item.spaceId}`}
          label={`${item.title}. ${item.detail}`}
          onPress={() => onOpen(item)}
        >
          <View style={styles.item}>
            <Text style={styles.title}>{item.title}</Text>
            <Paragraph>{item.detail}</Paragraph>
          </View>
        </Tappable>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  item: { justifyContent: 'center', minHeight: 44 },
  title: { ...typography.name, color: c.text },
}));
