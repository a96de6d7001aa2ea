import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

/** What a screen is for. */
export function PageTitle({ title, subtitle }: { title: string; subtitle: string }) {
  const styles = useStyles();
  return (
    <View style={{ gap: 4 }}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
  );
}

/** What has worked. */
export const Notice = ({ text }: { text: string }) => (
  <Text role="status" style={useStyles().notice}>
    {text}
  </Text>
);

const useStyles = paletteStyles((c) => ({
  title: { ...typography.display, color: c.text },
  subtitle: { ...typography.subtitle, color: c.text2 },
  notice: { ...typography.text, fontWeight: '600', color: c.dark ? '#6FD39A' : '#1E6B41' },
}));
