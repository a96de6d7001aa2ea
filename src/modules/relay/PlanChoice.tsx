import { Text, View } from 'react-native';

import type { RelaySettings } from '@/shared/relay';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { Heading } from '@/ui/Heading';
import { Tappable } from '@/ui/Tappable';

import { tierLine } from './format';

type Props = { settings: RelaySettings; onChoose: (tierKey: string) => void };

export function PlanChoice({ settings: { offeredTiers, relay_tier_key }, onChoose }: Props) {
  const { link, text2 } = useCalPalette();
  const choose = async (tierKey: string) => {
    const message = `Use ${tierKey} for the next open month? The month already open is not rewritten.`;
    if (await confirm({ title: 'Change plan', message, action: 'Use plan', harmless: true })) onChoose(tierKey);
  };
  return (
    <View style={{ gap: spacing.sm }}>
      <Heading text="Plans" />
      {offeredTiers.map((tier) => {
        const isChosen = tier.tierKey === relay_tier_key;
        const look = isChosen ? ({ color: link, fontWeight: '700' } as const) : { color: text2 };
        return (
          <Tappable
            key={tier.tierKey}
            label={tierLine(tier)}
            aria-selected={isChosen}
            onPress={() => void choose(tier.tierKey)}
          >
            <Text style={{ ...typography.body, lineHeight: 32, ...look }}>{tierLine(tier)}</Text>
          </Tappable>
        );
      })}
    </View>
  );
}
