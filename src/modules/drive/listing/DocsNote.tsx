import FileText from 'lucide-react-native/icons/file-text';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

export function DocsNote() {
  const styles = useStyles();
  const { note } = useCalPalette().tones;
  return (
    <View style={styles.note}>
      <Icon icon={FileText} color={note.fg} size={18} />
      <View style={styles.texts}>
        <Text style={styles.title}>Opening a .txt file makes a document.</Text>
        <Text style={styles.body}>Open in Docs creates a new document from this file; the original stays here.</Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  note: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.tones.note.line,
    backgroundColor: c.tones.note.bg,
  },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.detail, lineHeight: 20, fontWeight: '700', color: c.text },
  body: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
