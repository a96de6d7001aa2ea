/*
 * Draws the top bar of the compose screen, with Cancel on the left and Send on the right, and
 * exports the Cancel button so that the screen can repeat it further down. Sending and refusal are
 * decided by the parent; here they only set what can be pressed.
 */
import Send from 'lucide-react-native/icons/send';
import { ActivityIndicator, Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { TopBar } from '@/ui/page/TopBar';
import { Tappable } from '@/ui/Tappable';

import type { MailComposeParams } from '../routes';

/**
 * Keyed by the mode type, so a mode added to the route without a title here does not compile.
 */
const TITLES: Record<MailComposeParams['mode'], string> = {
  new: 'New message',
  reply: 'Reply',
  replyAll: 'Reply all',
};

type Props = {
  mode: MailComposeParams['mode'];
  sending: boolean;
  /** Whether the letter has a reader to whom this person may not write. */
  isRefused: boolean;
  onCancel: () => void;
  onSend: () => void;
};

export function ComposeBar({ mode, sending, isRefused, onCancel, onSend }: Props) {
  const styles = useStyles();
  const { link } = useCalPalette();
  // During sending the icon turns transparent instead of leaving, which gives the spinner its
  // place. A refused reader disables the button too, but its icon keeps the link colour and no
  // spinner shows.
  return (
    <TopBar
      title={TITLES[mode]}
      lead={<CancelButton disabled={sending} onPress={onCancel} />}
      right={
        <>
          <IconButton
            icon={Send}
            label="Send"
            color={sending ? 'transparent' : link}
            disabled={sending || isRefused}
            onPress={onSend}
          />
          {sending && <ActivityIndicator accessibilityLabel="Sending" color={link} style={styles.spinner} />}
        </>
      }
    />
  );
}

/** Throws away what was written. */
export function CancelButton(props: { disabled: boolean; onPress: () => void; testID?: string }) {
  const styles = useStyles();
  // The spread hands on disabled, onPress and testID; the half opacity has to be set here from the
  // same disabled.
  return (
    <Tappable label="Cancel" style={[styles.cancel, props.disabled && styles.off]} {...props}>
      <Text style={styles.cancelLabel}>Cancel</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  // The spinner lies over the button, which stays and keeps the focus.
  spinner: { position: 'absolute', right: spacing.sm, width: 44, height: 44 },
  cancel: { alignItems: 'center', justifyContent: 'center', minHeight: 44, paddingHorizontal: spacing.sm },
  off: { opacity: 0.5 },
  cancelLabel: { ...typography.name, color: c.text2 },
}));
