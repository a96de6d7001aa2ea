import Shield from 'lucide-react-native/icons/shield';
import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

/** Says what the platform does not do about taxes. */
export function TaxNotice() {
  const { note } = useCalPalette().tones;
  return (
    <View style={[styles.box, { borderColor: note.line, backgroundColor: note.bg }]}>
      <Icon icon={Shield} color={note.fg} size={18} />
      <Text style={[styles.text, { color: note.fg }]}>
        Quorvane doesn’t remit GST or verify a GSTIN. This isn’t a tax invoice.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: spacing.sm, padding: spacing.md, borderRadius: 12, borderWidth: 1 },
  text: { ...typography.note, flex: 1, lineHeight: 19 },
});
