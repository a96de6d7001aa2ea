import { Text } from 'react-native';

import { BarFrame } from '@/ui/BarFrame';
import { Tappable } from '@/ui/Tappable';
import { useBrandColor } from '@/ui/useBrandColor';

type Props = { title: string; subtitle?: string; exit: 'Leave' | 'Back'; onLeave: () => void };

/** The head of a meeting. Its way out is a word, for it ends more than a screen. */
export function RoomBar({ exit, onLeave, ...texts }: Props) {
  const brandColor = useBrandColor();
  const button = (
    <Tappable label="Leave meeting" onPress={onLeave} style={{ justifyContent: 'center', minHeight: 44, padding: 8 }}>
      <Text style={{ fontSize: 16, fontWeight: '600', color: brandColor }}>{exit}</Text>
    </Tappable>
  );
  return <BarFrame {...texts} button={button} />;
}
