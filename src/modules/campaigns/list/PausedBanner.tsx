import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { ResumeButton } from '../ResumeButton';

export function PausedBanner({ onResumed }: { onResumed: () => Promise<unknown> }) {
  const styles = useStyles();
  return (
    <View style={styles.banner}>
      <Text style={styles.text}>Sending is paused until the complaint rate drops. You can still write and save.</Text>
      <ResumeButton title="Resume" onResumed={onResumed} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  banner: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.sel,
  },
  text: { ...typography.text, lineHeight: 21, color: c.text },
}));
