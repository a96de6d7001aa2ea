import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import type { IconShape } from '@/ui/Icon';
import { SideBySide } from '@/ui/SideBySide';

type Props<Key extends string> = {
  /** What is chosen here, where the step does not say so. */
  caption?: string;
  /** The name of the choice, for screen readers alone. */
  name?: string;
  keys: readonly Key[];
  labelOf: (key: Key) => string;
  iconOf?: (key: Key) => IconShape | undefined;
  isChosen: (key: Key) => boolean;
  onPress: (key: Key) => void;
};

/** Chips in as many lines as they need. */
export function Choices<Key extends string>({
  caption,
  name = caption,
  keys,
  labelOf,
  iconOf,
  isChosen,
  onPress,
}: Props<Key>) {
  const { text2 } = useCalPalette();
  return (
    <View style={{ gap: spacing.sm }}>
      {caption && (
        <Text aria-hidden style={{ ...typography.caption, color: text2 }}>
          {caption}
        </Text>
      )}
      <SideBySide label={name}>
        {keys.map((key) => (
          <Chip
            key={key}
            framed
            icon={iconOf?.(key)}
            label={labelOf(key)}
            selected={isChosen(key)}
            onPress={() => onPress(key)}
          />
        ))}
      </SideBySide>
    </View>
  );
}
