import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';

export function PageTitle({ title, facts }: { title: string; facts: string }) {
  const styles = useStyles();
  return (
    <View style={styles.texts}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.facts}>{facts}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  texts: { flexShrink: 1, gap: 2 },
  title: { fontSize: 28, lineHeight: 34, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  facts: { fontSize: 14, lineHeight: 20, color: c.text2 },
}));
