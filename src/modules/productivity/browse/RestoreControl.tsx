import { View } from 'react-native';

import { keysGoInto } from '@/platform/keys/keysGoOn';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

type Props = {
  of: string;
  armed: boolean;
  onArm: () => void;
  onCancel: () => void;
  onRestore: () => Promise<unknown>;
};

/** Takes a file out of the trash with the second of two taps. */
export function RestoreControl({ of, armed, onArm, onCancel, onRestore }: Props) {
  const restore = useAction(onRestore);
  if (!armed) return <QuietButton title="Restore" of={of} onPress={onArm} />;
  return (
    <View ref={keysGoInto} style={{ gap: spacing.xs }}>
      <QuietButton title="Cancel" onPress={onCancel} />
      <AccentButton compact title="Restore" of={of} loading={restore.running} onPress={restore.run} />
      <ErrorLine text={restore.error && 'Could not restore that file.'} />
    </View>
  );
}
