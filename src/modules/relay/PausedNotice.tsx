import { StyleSheet, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing, typography } from '@/theme/tokens';

import { RelayButton } from './kit';
import { useChange } from './useChange';

/** Says that apps are refused, until somebody has found out why and lets them send again. */
export function PausedNotice({ onResumed }: { onResumed: () => Promise<unknown> }) {
  const resume = useChange(onResumed);
  return (
    <View style={styles.notice}>
      <Text role="alert" style={styles.text}>
        Relay is paused.
      </Text>
      <RelayButton
        title="Resume"
        compact
        loading={resume.running}
        onPress={() => resume.run('Could not resume', apiClient.unpauseRelay)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 12,
    backgroundColor: '#FEF3C7',
  },
  text: { ...typography.name, flex: 1, color: '#92400E' },
});
