import { Text, View } from 'react-native';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

export function EmptyText({ text }: { text: string }) {
  const styles = useStyles();
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    padding: 28,
    borderRadius: 16,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  text: { ...typography.body, fontWeight: '700', textAlign: 'center', color: c.text },
}));
