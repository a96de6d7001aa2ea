import { useEffect, useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { Deal, PipelineStage } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { ColumnCards } from '@/ui/lists/ColumnCards';

import { CrmNote } from '../kit';
import { money, primaryMoney } from '../money';
import { DealCard, type OpenDeal } from './DealCard';

type Props = {
  stages: PipelineStage[];
  deals: Deal[];
  /** What the deals are narrowed to, if anything. */
  topic: string;
  onOpen: OpenDeal;
};

const WIDTH = 260;

/** The deals in a column for each stage. */
export function DealBoard({ stages, deals, topic, onOpen }: Props) {
  const styles = useStyles();
  const scroller = useRef<ScrollView>(null);
  // On a phone, the deals that were searched for may stand in a column beyond the edge.
  const first = topic ? stages.findIndex(({ key }) => deals.some(({ stageKey }) => stageKey === key)) : 0;
  useEffect(() => scroller.current?.scrollTo({ x: Math.max(0, first) * (WIDTH + spacing.md) }), [first]);
  return (
    <ScrollView
      ref={scroller}
      horizontal
      keyboardShouldPersistTaps="handled"
      style={styles.board}
      contentContainerStyle={styles.columns}
    >
      {stages.map(({ key, label }) => (
        <Column
          key={key}
          label={label}
          deals={deals.filter(({ stageKey }) => stageKey === key)}
          topic={topic}
          onOpen={onOpen}
        />
      ))}
    </ScrollView>
  );
}

type ColumnProps = Pick<Props, 'deals' | 'topic' | 'onOpen'> & { label: string };

function Column({ label, deals, topic, onOpen }: ColumnProps) {
  const styles = useStyles();
  const { cents, currency } = primaryMoney(deals);
  return (
    <View style={styles.column}>
      <View style={styles.head}>
        <Heading text={`${label} ${deals.length}`} style={styles.label} />
        <Text style={styles.sum}>{money(cents, currency)}</Text>
      </View>
      {deals.length === 0 ? (
        <CrmNote text="No deals" />
      ) : (
        <ColumnCards
          items={deals}
          topic={topic}
          renderItem={(deal, index) => (
            <View key={deal.id} style={index < deals.length - 1 && styles.above}>
              <DealCard deal={deal} onOpen={onOpen} />
            </View>
          )}
        />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  // The columns reach to the edges of the screen.
  board: { flexGrow: 0, marginHorizontal: -spacing.lg },
  columns: { alignItems: 'flex-start', gap: spacing.md, paddingHorizontal: spacing.lg },
  column: {
    width: WIDTH,
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  label: { ...typography.label, flex: 1, color: c.text },
  sum: { ...typography.caption, color: c.text2 },
  above: { paddingBottom: spacing.sm },
}));
