import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';

type Props = { armed: boolean; running: boolean; onArm: () => void; onCancel: () => void; onRestore: () => void };

/** Takes a file out of the trash with the second of two taps. */
export function RestoreControl({ armed, running, onArm, onCancel, onRestore }: Props) {
  if (!armed) return <QuietButton title="Restore" onPress={onArm} />;
  return (
    <View style={{ gap: spacing.xs }}>
      <QuietButton title="Cancel" onPress={onCancel} />
      <AccentButton compact title="Restore" loading={running} onPress={onRestore} />
    </View>
  );
}
