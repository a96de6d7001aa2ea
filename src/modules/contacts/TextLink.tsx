import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

type Props = { text: string; label?: string; onPress: () => void; disabled?: boolean; testID?: string };

/** A step that stands in a text or beside a heading. */
export function TextLink({ text, label = text, ...tappable }: Props) {
  const { link } = useCalPalette();
  return (
    // The finger's room reaches beyond the line that the words take.
    <Tappable label={label} style={{ padding: 12, margin: -12 }} {...tappable}>
      <Text style={{ ...typography.text, lineHeight: 20, fontWeight: '700', color: link }}>{text}</Text>
    </Tappable>
  );
}
