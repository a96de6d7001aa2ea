import Shield from 'lucide-react-native/icons/shield';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { useTones } from '../tones';

/** What the platform does not do for the store. */
export function TaxNotice() {
  const { noteBg, noteLine, noteFg } = useTones();
  return (
    <View style={[styles.box, { borderColor: noteLine, backgroundColor: noteBg }]}>
      <Icon icon={Shield} color={noteFg} size={18} />
      <Text style={[styles.text, { color: noteFg }]}>
        Quorvane doesn’t remit GST or verify a GSTIN. This isn’t a tax invoice.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: spacing.sm, padding: spacing.md, borderRadius: 12, borderWidth: 1 },
  text: { ...typography.note, flex: 1, lineHeight: 19 },
});
