/*
 * Tells the planner, in the colours of the current palette, that a meeting without invitations
 * sends no emails but still gets a Calendar event.
 */
import Mail from 'lucide-react-native/icons/mail';
import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

export function NobodyNote() {
  const { bg, line, fg } = useCalPalette().tones.note;
  return (
    <View style={[styles.box, { backgroundColor: bg, borderColor: line }]}>
      <Icon icon={Mail} color={fg} size={18} />
      <Text style={[styles.text, { color: fg }]}>
        Invite no one and <Text style={styles.bold}>nobody is emailed</Text>. A Calendar event with the join link is
        still added for you.
      </Text>
    </View>
  );
}

/**
 * Only sizes stand here; the colours depend on the palette and are added at each render. flex: 1
 * makes the text wrap beside the icon.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: spacing.sm, padding: spacing.md, borderRadius: 12, borderWidth: 1 },
  text: { flex: 1, ...typography.detail, lineHeight: 20 },
  bold: { fontWeight: '700' },
});
