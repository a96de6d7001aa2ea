import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

type Props = {
  title: string;
  subtitle?: string;
  /** Stands before the title. */
  button: ReactNode;
  /** Buttons at the right. */
  children?: ReactNode;
};

/** How the head of a screen looks, whatever its first button does. */
export function BarFrame({ title, subtitle, button, children }: Props) {
  const styles = useStyles();
  return (
    <SafeAreaView edges={['top']} style={styles.bar}>
      <View style={styles.row}>
        {button}
        <View style={styles.titles}>
          <Text role="heading" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {subtitle && (
            <Text numberOfLines={1} style={styles.subtitle}>
              {subtitle}
            </Text>
          )}
        </View>
        {children}
      </View>
    </SafeAreaView>
  );
}

const useStyles = paletteStyles((c) => ({
  bar: { backgroundColor: c.nav, borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: c.line },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingHorizontal: spacing.sm },
  titles: { flex: 1, paddingHorizontal: spacing.sm },
  title: { fontSize: 18, fontWeight: '700', letterSpacing: -0.2, color: c.text },
  subtitle: { fontSize: 13, color: c.text2 },
}));
