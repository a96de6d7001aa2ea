import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

/** Stands where people or groups would be. */
export function DashedBox({ title, body }: { title: string; body?: string }) {
  const styles = useStyles();
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{title}</Text>
      {body && <Text style={styles.body}>{body}</Text>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    gap: spacing.xs,
    padding: spacing.xl,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  title: { ...typography.text, fontWeight: '700', textAlign: 'center', color: c.text },
  body: { ...typography.detail, lineHeight: 20, textAlign: 'center', color: c.text2 },
}));
