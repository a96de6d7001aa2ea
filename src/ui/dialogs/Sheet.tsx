import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';

import { Overlay } from './Overlay';
import { useTyped } from './useAskFirst';

type Props = {
  title?: string;
  /** The name for screen readers, where the heading stands among the children. */
  name?: string;
  onClose: () => void;
  /** Whether something is under way that must not lose its sheet. */
  busy?: boolean;
  /** The typed values. An accidental way out asks before they are lost. */
  typed?: unknown;
  /** Whether the sheet is as high as the screen allows, for lists and long forms. It has a button to close it then. */
  tall?: boolean;
  children: ReactNode;
};

/** A bottom sheet: a panel that rises from the lower edge. A tap beside it closes it. */
export function Sheet({ title, name = title ?? 'Menu', onClose, busy = false, typed, tall = false, children }: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const askFirst = useTyped(typed);
  const close = () => busy || onClose();
  const leave = () => busy || askFirst(onClose);
  return (
    <Overlay title={name} onBack={leave} onBackdrop={leave} closeLabel={tall ? undefined : 'Close'}>
      {/* The padding at the lower edge lies behind the keyboard. */}
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={styles.frame}>
        <View style={[styles.panel, { paddingBottom: bottom + spacing.md }, tall && styles.tall]}>
          {tall ? (
            <View style={styles.head}>
              <Heading text={title ?? name} numberOfLines={2} style={styles.tallTitle} />
              <IconButton icon={X} label="Close" onPress={close} />
            </View>
          ) : (
            title && <Heading text={title} style={styles.title} />
          )}
          {children}
        </View>
      </KeyboardAvoidingView>
    </Overlay>
  );
}

const useStyles = paletteStyles((c) => ({
  // The ground beside the panel can be tapped.
  frame: { flex: 1, pointerEvents: 'box-none' },
  panel: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 640,
    maxHeight: '92%',
    marginTop: 'auto',
    paddingTop: spacing.md,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: c.panel,
  },
  tall: { height: '92%' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingLeft: spacing.xl,
    paddingRight: spacing.md,
  },
  tallTitle: { ...typography.heading, flex: 1, color: c.text },
  title: { paddingHorizontal: spacing.xl, paddingVertical: spacing.sm, ...typography.heading, color: c.text },
}));
