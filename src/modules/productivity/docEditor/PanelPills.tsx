import History from 'lucide-react-native/icons/history';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { Text, useWindowDimensions, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import type { Tab } from './DocPanel';

const PILLS = [
  { tab: 'comments', label: 'Comments', icon: MessageCircle },
  { tab: 'versions', label: 'Versions', icon: History },
] as const;

type Props = { open: Tab | null; onOpen: (tab: Tab | null) => void };

/** Buttons that open the panel over the text, and close it again. */
export function PanelPills({ open, onOpen }: Props) {
  const { accent, onAccent, line2, text } = useCalPalette();
  const isNarrow = useWindowDimensions().width < 360;
  return (
    <View style={{ flexDirection: 'row', gap: 6, marginRight: spacing.xs }}>
      {PILLS.map(({ tab, label, icon }) => {
        const isOpen = tab === open;
        const color = isOpen ? onAccent : text;
        return (
          <Tappable
            key={tab}
            label={label}
            aria-expanded={isOpen}
            testID={`docs-${tab}`}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => onOpen(isOpen ? null : tab)}
            style={{
              flexDirection: 'row',
              alignItems: 'center',
              gap: 4,
              minHeight: 34,
              paddingHorizontal: 10,
              borderRadius: 999,
              borderWidth: 1,
              borderColor: isOpen ? accent : line2,
              backgroundColor: isOpen ? accent : 'transparent',
            }}
          >
            <Icon icon={icon} color={color} size={isNarrow ? 18 : 14} />
            {!isNarrow && <Text style={{ fontSize: 12, fontWeight: '700', color }}>{label}</Text>}
          </Tappable>
        );
      })}
    </View>
  );
}
