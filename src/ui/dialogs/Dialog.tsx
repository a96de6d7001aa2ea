import type { ReactNode } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

import { Overlay } from './Overlay';

type Props = {
  title?: string;
  /** The name for screen readers, where the heading stands among the children. */
  name?: string;
  /** An icon over the title. */
  icon?: ReactNode;
  onClose: () => void;
  /** Whether something is under way that must not lose its dialogue. */
  busy?: boolean;
  /** Whether the dialogue is a question that wants an answer. A tap beside it does nothing then. */
  asks?: boolean;
  /** The id of the text that a screen reader says at once, before the button with the focus. */
  about?: string;
  children: ReactNode;
};

/** A modal card in the middle of the dimmed screen. */
export function Dialog(props: Props) {
  const { title, name = title ?? 'Dialogue', icon, onClose, busy = false, asks = false, about, children } = props;
  const styles = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const close = () => busy || onClose();
  return (
    <Overlay title={name} about={about} onBack={close} onBackdrop={() => asks || close()}>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={styles.frame}>
        <View style={[styles.room, { marginTop: top, marginBottom: bottom }]}>
          <View style={styles.card}>
            {icon}
            {title && <Heading text={title} style={styles.title} />}
            {children}
          </View>
        </View>
      </KeyboardAvoidingView>
    </Overlay>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: { flex: 1, pointerEvents: 'box-none' },
  // The frame has no padding of its own: that would be lost at its lower side, where the height of the keyboard stands,
  // even if it is 0.
  room: { flex: 1, justifyContent: 'center', padding: spacing.xxl, pointerEvents: 'box-none' },
  card: {
    alignSelf: 'center',
    gap: spacing.sm,
    width: '100%',
    maxWidth: 480,
    maxHeight: '100%',
    padding: spacing.xl,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  title: { ...typography.heading, color: c.text },
}));
