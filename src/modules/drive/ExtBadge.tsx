import { Text, View } from 'react-native';

import { useFontScale } from '@/platform/useFontScale';
import { paletteStyles } from '@/theme/paletteStyles';

/** A file as a small sheet of paper with its type written on it, in letters that don't grow out of it. */
export function ExtBadge({ ext, small = false }: { ext: string; small?: boolean }) {
  const styles = useStyles();
  const fontSize = (small ? 9 : 11) / useFontScale();
  return (
    <View aria-hidden style={[styles.paper, small && styles.small]}>
      <Text style={[styles.ext, { fontSize }]}>{ext}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  paper: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    width: 52,
    height: 60,
    paddingBottom: 8,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.raised,
  },
  small: { justifyContent: 'center', width: 36, height: 36, paddingBottom: 0, borderRadius: 8 },
  ext: { fontWeight: '700', color: c.link },
}));
