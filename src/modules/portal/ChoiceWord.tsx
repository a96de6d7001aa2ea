import { Text } from 'react-native';

import { choiceKeys } from '@/platform/keys/arrowKeys';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

type Props = {
  text: string;
  /** What a screen reader says, where the text has marks of its own. */
  label?: string;
  role: 'radio' | 'checkbox';
  chosen: boolean;
  onPress: () => void;
};

/** A word to choose, which shines once it is chosen. */
export function ChoiceWord({ text, label = text, role, chosen, onPress }: Props) {
  const { link, text2 } = useCalPalette();
  return (
    <Tappable
      label={label}
      role={role}
      aria-checked={chosen}
      {...(role === 'radio' && choiceKeys(chosen))}
      onPress={onPress}
      style={{ minHeight: 44, justifyContent: 'center' }}
    >
      <Text style={{ ...typography.name, fontWeight: '700', color: chosen ? link : text2 }}>{text}</Text>
    </Tappable>
  );
}
