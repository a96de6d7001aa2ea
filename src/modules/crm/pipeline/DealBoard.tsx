import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import type { Deal, PipelineStage } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { QuietButton } from '@/ui/QuietButton';

import { CrmNote } from '../kit';
import { money, primaryMoney } from '../money';
import { DealCard, type OpenDeal } from './DealCard';

type Props = { stages: PipelineStage[]; deals: Deal[]; isNarrowed: boolean; onOpen: OpenDeal };

const WIDTH = 260;

/** Closed deals gather over the years, and a phone would draw them all before the board shows. */
const AT_FIRST = 30;

/** The deals in a column for each stage. */
export function DealBoard({ stages, deals, isNarrowed, onOpen }: Props) {
  const styles = useStyles();
  const scroller = useRef<ScrollView>(null);
  // On a phone, what was searched for may stand in a column beyond the edge.
  const first = isNarrowed ? stages.findIndex(({ key }) => deals.some(({ stageKey }) => stageKey === key)) : 0;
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
        <Column key={key} label={label} deals={deals.filter(({ stageKey }) => stageKey === key)} onOpen={onOpen} />
      ))}
    </ScrollView>
  );
}

function Column({ label, deals, onOpen }: { label: string; deals: Deal[]; onOpen: OpenDeal }) {
  const styles = useStyles();
  const { cents, currency } = primaryMoney(deals);
  const [isWhole, setWhole] = useState(false);
  const drawn = isWhole ? deals : deals.slice(0, AT_FIRST);
  return (
    <View style={styles.column}>
      <View style={styles.head}>
        <Heading text={`${label} ${deals.length}`} style={styles.label} />
        <Text style={styles.sum}>{money(cents, currency)}</Text>
      </View>
      {drawn.map((deal) => (
        <DealCard key={deal.id} deal={deal} onOpen={onOpen} />
      ))}
      {deals.length === 0 && <CrmNote text="No deals" />}
      {deals.length > drawn.length && <QuietButton title={`Show all ${deals.length}`} onPress={() => setWhole(true)} />}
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
}));
