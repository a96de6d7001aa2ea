import { Text, View } from 'react-native';

import { SUPPRESSION_STREAMS, type SuppressionStream } from '@/shared/sending';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

type Props = { chosen: SuppressionStream; onChoose: (stream: SuppressionStream) => void };

/** Chooses which mail a block keeps from an address. */
export function StreamChoice({ chosen, onChoose }: Props) {
  const { link, text2 } = useCalPalette();
  return (
    <View role="group" aria-label="Mail to block" style={{ flexDirection: 'row', gap: spacing.xl }}>
      {SUPPRESSION_STREAMS.map((stream) => {
        const look = stream === chosen ? ({ color: link, fontWeight: '700' } as const) : { color: text2 };
        return (
          <Tappable
            key={stream}
            label={stream}
            aria-selected={stream === chosen}
            onPress={() => onChoose(stream)}
            hitSlop={8}
          >
            <Text style={{ ...typography.body, lineHeight: 28, ...look }}>{stream}</Text>
          </Tappable>
        );
      })}
    </View>
  );
}
