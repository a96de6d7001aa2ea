import { Text } from 'react-native';

import { colors } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { usePrimary } from './BrandedPage';

export function LinkText({ title, onPress }: { title: string; onPress: () => void }) {
  const color = usePrimary();
  return (
    <Tappable label={title} role="link" hitSlop={10} onPress={onPress}>
      <Text style={{ fontSize: 14, fontWeight: '600', textAlign: 'center', color }}>{title}</Text>
    </Tappable>
  );
}

/** What went wrong, or nothing. */
export const ErrorText = ({ text }: { text?: string | null }) =>
  text ? (
    <Text role="alert" style={{ fontSize: 13, lineHeight: 18, color: colors.danger }}>
      {text}
    </Text>
  ) : null;
