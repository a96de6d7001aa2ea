import Trash2 from 'lucide-react-native/icons/trash-2';
import { useId } from 'react';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Button } from '@/ui/Button';
import { ErrorLine } from '@/ui/ErrorLine';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';

import { Dialog } from './Dialog';

type Props = {
  title: string;
  /** The sentence that says what goes with it, and what stays. */
  text: string;
  /** The labels of the two buttons. */
  keep: string;
  action: string;
  onDelete: () => void;
  running: boolean;
  /** Why deleting has failed, unless that is told elsewhere. */
  error?: string | null;
  onClose: () => void;
  /** The beginning of the buttons' identifiers. */
  testID: string;
  /** Whether the badge stands in the middle. */
  centred?: boolean;
};

/** Asks before something goes for good, and stays until it has gone. */
export function DeleteDialog({ title, text, keep, action, running, error = null, testID, centred, ...on }: Props) {
  const styles = useStyles();
  const { danger, tones } = useCalPalette();
  const about = useId();
  return (
    <Dialog
      about={about}
      icon={
        <View style={[styles.icon, centred && styles.centred]}>
          <Icon icon={Trash2} color={danger} />
        </View>
      }
      title={title}
      onClose={on.onClose}
      busy={running}
    >
      <Text id={about} style={styles.text}>
        {text}
      </Text>
      <ErrorLine text={error} />
      <View style={styles.buttons}>
        <View style={styles.button}>
          <QuietButton title={keep} disabled={running} testID={`${testID}-cancel`} onPress={on.onClose} />
        </View>
        <View style={styles.button}>
          <Button
            compact
            title={action}
            color={tones.bad.fg}
            labelColor={tones.bad.bg}
            loading={running}
            testID={`${testID}-confirm`}
            onPress={on.onDelete}
          />
        </View>
      </View>
    </Dialog>
  );
}

const useStyles = paletteStyles((c) => ({
  icon: { alignSelf: 'flex-start', padding: 10, borderRadius: 999, backgroundColor: `${HUES.red}22` },
  centred: { alignSelf: 'center' },
  text: { ...typography.text, lineHeight: 22, color: c.text2 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md, marginTop: spacing.md },
  button: { flexGrow: 1, maxWidth: '100%' },
}));
