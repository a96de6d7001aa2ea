import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

import { useBrowserBack } from './useBrowserBack';

type Props = {
  title?: string;
  /** Stands over the title. */
  icon?: ReactNode;
  onClose: () => void;
  /** Something is under way that must not lose its dialogue. */
  busy?: boolean;
  /** A question that wants an answer: a tap beside it does nothing. */
  asks?: boolean;
  children: ReactNode;
};

/** A card in the middle of the dimmed screen. */
export function Dialog({ title, icon, onClose, busy = false, asks = false, children }: Props) {
  const styles = useStyles();
  const close = () => busy || onClose();
  useBrowserBack(close);
  return (
    <Modal transparent animationType="fade" onRequestClose={close}>
      <KeyboardAvoidingView behavior="padding" style={styles.frame}>
        <Pressable aria-hidden style={styles.backdrop} onPress={() => asks || close()} />
        <View role={asks ? 'alertdialog' : 'dialog'} accessibilityLabel={title} style={styles.card}>
          {icon}
          {title && (
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
          )}
          {children}
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: { flex: 1, justifyContent: 'center', padding: spacing.xxl },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3,6,16,0.62)' },
  card: { gap: spacing.sm, maxHeight: '100%', padding: spacing.xl, borderRadius: 20, backgroundColor: c.panel },
  title: { fontSize: 18, fontWeight: '700', color: c.text },
}));
