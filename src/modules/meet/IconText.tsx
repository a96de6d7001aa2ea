import { StyleSheet, Text, View } from 'react-native';

import { typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';

type Props = { icon: IconShape; text: string; color: string };

/** A few words beside their icon. */
export const IconText = ({ icon, text, color }: Props) => (
  <View style={styles.row}>
    <Icon icon={icon} color={color} size={14} />
    <Text style={{ flexShrink: 1, ...typography.note, lineHeight: 18, color }}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' } });
