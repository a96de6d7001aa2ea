import HardDrive from 'lucide-react-native/icons/hard-drive';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

/** Says that a document was made of a file in Drive. */
export function DriveNote() {
  const styles = useStyles();
  const { accent } = useCalPalette();
  return (
    <View style={styles.note}>
      <Icon icon={HardDrive} color={accent} size={16} />
      <View style={styles.texts}>
        <Text style={styles.title}>From Drive</Text>
        <Text style={styles.text}>A document opened from a Drive file stays linked to that file.</Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  note: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  texts: { flex: 1 },
  title: { ...typography.detail, fontWeight: '700', color: c.text },
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
