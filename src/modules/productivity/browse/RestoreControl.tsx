import { View } from 'react-native';

import { keysGoInto } from '@/platform/keysGoOn';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';

type Props = {
  of: string;
  armed: boolean;
  running: boolean;
  onArm: () => void;
  onCancel: () => void;
  onRestore: () => void;
};

/** Takes a file out of the trash with the second of two taps. */
export function RestoreControl({ of, armed, running, onArm, onCancel, onRestore }: Props) {
  if (!armed) return <QuietButton title="Restore" of={of} onPress={onArm} />;
  return (
    <View ref={keysGoInto} style={{ gap: spacing.xs }}>
      <QuietButton title="Cancel" onPress={onCancel} />
      <AccentButton compact title="Restore" of={of} loading={running} onPress={onRestore} />
    </View>
  );
}
