import HardDrive from 'lucide-react-native/icons/hard-drive';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

export function DriveHint() {
  const styles = useStyles();
  const { accent } = useCalPalette();
  return (
    <View style={styles.box}>
      <Icon icon={HardDrive} color={accent} />
      <Text style={styles.text}>Document files in Drive open here and stay linked to their Drive file.</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    margin: spacing.lg,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  text: { ...typography.detail, flex: 1, lineHeight: 20, color: c.text2 },
}));
