import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

export function ListHeading({ title, line }: { title: string; line: string }) {
  const styles = useStyles();
  return (
    <View style={{ gap: spacing.xs }}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.line}>{line}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { ...typography.display, color: c.text },
  line: { ...typography.text, color: c.text2 },
}));
