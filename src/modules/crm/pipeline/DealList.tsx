import { View } from 'react-native';

import type { Deal } from '@/shared/crm';
import { spacing } from '@/theme/tokens';

import { CrmNote } from '../parts';
import { DealCard, type OpenDeal } from './DealCard';

export function DealList({ deals, onOpen }: { deals: Deal[]; onOpen: OpenDeal }) {
  if (deals.length === 0) return <CrmNote text="No deals match." />;
  return (
    <View style={{ gap: spacing.sm }}>
      {deals.map((deal) => (
        <DealCard key={deal.id} deal={deal} onOpen={onOpen} />
      ))}
    </View>
  );
}
