import { StyleSheet, Text, View } from 'react-native';

import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Dialog } from '@/ui/dialogs/Dialog';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';
import { useCopy } from '@/ui/useCopy';

/** Shows a new password once, to the administrator who has asked for it. */
export function PasswordDialog({ password, onClose }: { password: string; onClose: () => void }) {
  const styles = useStyles();
  const { copy } = useCopy();
  const copyAndClose = useAction(async () => {
    await copy(password);
    onClose();
  }, 'This device did not copy the password.');
  return (
    <Dialog title="Temporary password" asks onClose={onClose}>
      <Text style={styles.text}>No alternative email on file. Share this password out-of-band:</Text>
      <Text selectable style={styles.password}>
        {password}
      </Text>
      <Text style={styles.text}>User must change it on next sign-in.</Text>
      <ErrorLine text={copyAndClose.error} />
      <View style={layout.buttons}>
        <QuietButton title="Close" onPress={onClose} />
        <AccentButton compact title="Copy password" onPress={copyAndClose.run} />
      </View>
    </Dialog>
  );
}

const layout = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.md,
    marginTop: spacing.md,
  },
});

const useStyles = paletteStyles((c) => ({
  text: { ...typography.subtitle, color: c.text2 },
  password: { ...typography.heading, fontFamily: MONOSPACE, paddingVertical: spacing.sm, color: c.text },
}));
