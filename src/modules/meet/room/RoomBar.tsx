import { Text } from 'react-native';

import { typography } from '@/theme/tokens';
import { TopBar } from '@/ui/page/TopBar';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

type Props = { title: string; subtitle?: string; exit: 'Leave' | 'Back'; onLeave: () => void };

/** The head of a meeting. Its way out is a word, since it ends more than a screen. */
export function RoomBar({ title, subtitle, exit, onLeave }: Props) {
  const brandColor = useBrandColor();
  const button = (
    <Tappable label="Leave meeting" onPress={onLeave} style={{ justifyContent: 'center', minHeight: 44, padding: 8 }}>
      <Text style={{ ...typography.name, color: brandColor }}>{exit}</Text>
    </Tappable>
  );
  return <TopBar module={title} title={subtitle ?? ''} lead={button} />;
}
