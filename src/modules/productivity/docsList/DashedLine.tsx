/*
 * Draws one centred text in a box with a dashed border, with its colours taken from the palette
 * through `useStyles`; the words come from the caller, and nothing here can be pressed.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

/** Stands where a section has nothing to show. */
export function DashedLine({ text }: { text: string }) {
  const styles = useStyles();
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    marginHorizontal: spacing.lg,
    padding: spacing.xxl,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  text: { ...typography.name, textAlign: 'center', color: c.text },
}));
