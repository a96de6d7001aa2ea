import { StyleSheet, Text, View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';

type Props = { icon: IconShape; text: string; color: string; size?: number };

/** A fact about an event beside its icon. */
export const IconLine = ({ icon, text, color, size = 16 }: Props) => (
  <View style={styles.line}>
    <Icon icon={icon} color={color} size={size} />
    <Text style={{ flex: 1, fontSize: size - 1, lineHeight: size + 4, color }}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({ line: { flexDirection: 'row', gap: spacing.sm } });
