import { StyleSheet, Text, View } from 'react-native';

import { selectedByKeys } from '@/platform/keys/selectedByKeys';
import { spacing, typography } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';

type Props = {
  title: string;
  /** The lines to copy. The last one is the secret. */
  lines: string[];
};

/** A secret that the server tells once. It is kept nowhere but on the screen that asked for it, and comes into view. */
export const SecretCard = ({ title, lines }: Props) => (
  <InView of={lines.join()}>
    <View role="status" style={styles.card}>
      <Text style={styles.title}>{title}</Text>
      {lines.map((line) => (
        <Text key={line} selectable {...(line === lines.at(-1) && selectedByKeys)} style={styles.text}>
          {line}
        </Text>
      ))}
      <Text style={styles.text}>Shown once. Copy it now. It is not stored in the app.</Text>
    </View>
  </InView>
);

/** The colours are the same in both appearances, so that nobody overlooks the secret. */
const INK = '#065F46';

const styles = StyleSheet.create({
  card: { gap: spacing.sm, padding: spacing.lg, borderRadius: 12, backgroundColor: '#ECFDF5' },
  title: { ...typography.name, fontWeight: '700', color: INK },
  text: { ...typography.detail, lineHeight: 20, color: INK },
});
