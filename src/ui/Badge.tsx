import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

/** A badge with the number of things that wait, or nothing when none do. */
export function Badge({ count, what = 'unread' }: { count: number; what?: string }) {
  const { accent, onAccent } = useCalPalette();
  if (count <= 0) return null;
  return (
    <Text
      accessibilityLabel={`${count} ${what}`}
      style={{
        minWidth: 22,
        paddingHorizontal: 6,
        borderRadius: 11,
        overflow: 'hidden',
        textAlign: 'center',
        ...typography.caption,
        lineHeight: 22,
        fontWeight: '700',
        fontVariant: ['tabular-nums'],
        color: onAccent,
        backgroundColor: accent,
      }}
    >
      {count > 99 ? '99+' : count}
    </Text>
  );
}
