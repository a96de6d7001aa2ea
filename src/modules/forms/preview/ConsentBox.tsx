import Check from 'lucide-react-native/icons/check';
import { StyleSheet, Text, View } from 'react-native';

import { type FormTheme, onAccent } from '@/shared/forms';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = { label: string; theme: FormTheme; value: boolean; onChange: () => void };

export const ConsentBox = ({ label, theme: { accent, text }, value, onChange }: Props) => (
  <Tappable role="checkbox" label={label} aria-checked={value} onPress={onChange} style={styles.row}>
    <View style={[styles.box, { borderColor: accent }, value && { backgroundColor: accent }]}>
      {value && <Icon icon={Check} color={onAccent(accent)} size={16} />}
    </View>
    <Text style={[styles.label, { color: text }]}>{label}</Text>
  </Tappable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  box: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 6 },
  label: { ...typography.text, flex: 1 },
});
