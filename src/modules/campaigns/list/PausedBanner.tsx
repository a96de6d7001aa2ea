import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useAction } from '@/ui/useAction';

import { OutlineButton } from '../kit';

export function PausedBanner({ onResumed }: { onResumed: () => Promise<unknown> }) {
  const styles = useStyles();
  const resume = useAction(() => apiClient.unpauseCampaigns().then(onResumed), undefined, {
    alert: 'Could not resume',
  });
  return (
    <View style={styles.banner}>
      <Text style={styles.text}>Sending is paused until the complaint rate drops. You can still write and save.</Text>
      <OutlineButton title="Resume" loading={resume.running} onPress={resume.run} />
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
