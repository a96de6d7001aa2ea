import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { Tappable } from '@/ui/Tappable';

type Props = { text: string; label?: string; onPress: () => void; disabled?: boolean; testID?: string };

/** A step that stands in a text or beside a heading. */
export function TextLink({ text, label = text, ...tappable }: Props) {
  const { link } = useCalPalette();
  return (
    <Tappable label={label} hitSlop={8} style={{ justifyContent: 'center', minHeight: 44 }} {...tappable}>
      <Text style={{ fontSize: 15, fontWeight: '700', color: link }}>{text}</Text>
    </Tappable>
  );
}
