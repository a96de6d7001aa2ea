import { Text } from 'react-native';

import type { ForecastDeal } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';
import { Tappable } from '@/ui/Tappable';

import { Facts } from '../kit';
import { money } from '../money';

type Props = { deal: ForecastDeal; currency: string; onOpen: () => void };

export function ForecastDealCard({ deal, currency, onOpen }: Props) {
  const styles = useStyles();
  const { title, contactName, accountName, ownerName, stageLabel, amountCents, weightedCents, expectedClose } = deal;
  const whose = [contactName, accountName !== title && accountName].filter(Boolean).join(' · ');
  const facts = [
    whose || ownerName,
    `${stageLabel} · ${money(amountCents, currency)} · weighted ${money(weightedCents, currency)}`,
    expectedClose || 'No close date',
  ];
  return (
    <Tappable label={title} description={facts} onPress={onOpen} style={({ pressed }) => pressed && styles.pressed}>
      <Panel>
        <Text style={styles.title}>{title}</Text>
        <Facts lines={facts} />
      </Panel>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { ...typography.name, color: c.text },
  pressed: { opacity: 0.7 },
}));
