import FileText from 'lucide-react-native/icons/file-text';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

export function DocsNote() {
  const styles = useStyles();
  const { dark } = useCalPalette();
  return (
    <View style={styles.note}>
      <Icon icon={FileText} color={dark ? '#F6C04A' : '#7A4F00'} size={18} />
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
    borderColor: c.dark ? '#4A3A14' : '#EFCF85',
    backgroundColor: c.dark ? '#231C0C' : '#FFF6E0',
  },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.detail, lineHeight: 20, fontWeight: '700', color: c.text },
  body: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
