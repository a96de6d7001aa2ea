import { Text } from 'react-native';

import type { Deal } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useMinute } from '@/ui/loading/useToday';
import { Tappable } from '@/ui/Tappable';

import { isStalled, stageColor } from '../format';
import { money } from '../money';

export type OpenDeal = (id: string, title: string) => void;

/** A deal on the board and in the list. */
export function DealCard({ deal, onOpen }: { deal: Deal; onOpen: OpenDeal }) {
  const styles = useStyles();
  const now = useMinute();
  const { id, title, amountCents, currency, stageKey, stageLabel, expectedClose, ownerName } = deal;
  const worth = `${deal.accountName || deal.contactName || 'No company'} · ${money(amountCents, currency)}`;
  const state = `${stageLabel} · ${expectedClose || 'No close date'} · ${ownerName}`;
  const hasStalled = isStalled(deal, now);
  return (
    <Tappable
      label={title}
      description={[worth, state, hasStalled && 'Stalled']}
      onPress={() => onOpen(id, title)}
      style={({ pressed }) => [styles.card, { borderLeftColor: stageColor(stageKey) }, pressed && styles.pressed]}
    >
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.money}>{worth}</Text>
      <Text style={styles.state}>
        {state}
        {hasStalled && <Text style={styles.stalled}> · Stalled</Text>}
      </Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: 3,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderLeftWidth: 4,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  pressed: { backgroundColor: c.sel },
  title: { ...typography.name, color: c.text },
  money: { ...typography.detail, color: c.text2 },
  state: { ...typography.caption, lineHeight: 17, color: c.muted },
  stalled: { fontWeight: '600', color: c.tones.bad.fg },
}));
