import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';

import { keysGoInto, useFocusBack } from '@/platform/keys/keysGoOn';
import { onlyTouched } from '@/platform/keys/onlyTouched';
import { useSides } from '@/platform/sides';
import { catchBack } from '@/platform/ways/catchBack';

import { useFade } from './useFade';

type Props = {
  /** The name for screen readers. */
  title: string;
  /** The id of the text that a screen reader says after the name. */
  about?: string;
  /** Is called for the system's own way back. */
  onBack: () => void;
  /** Is called for a tap beside the content. */
  onBackdrop?: () => void;
  /** The label of the ground for screen readers. Without it, the content has a button to close it. */
  closeLabel?: string;
  /** The colour of a ground that hides the screens. */
  ground?: string;
  children: ReactNode;
};

/** A modal: content over all screens, on a dimmed ground. Back closes it and leads nowhere. */
export function Overlay({ title, about, onBack, onBackdrop, closeLabel, ground, children }: Props) {
  const close = useEffectEvent(onBack);
  useEffect(() => catchBack(() => close()), []);
  useFocusBack();
  const { left, right } = useSides();
  return (
    <Modal
      accessibilityLabel={title}
      aria-describedby={about}
      transparent
      {...useFade()}
      statusBarTranslucent
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onBack}
    >
      <Pressable
        {...(closeLabel ? { role: 'button', accessibilityLabel: closeLabel } : { 'aria-hidden': true, ...onlyTouched })}
        style={[styles.backdrop, ground && { backgroundColor: ground }]}
        onPress={onBackdrop}
      />
      <View ref={keysGoInto} style={[styles.content, { marginLeft: left, marginRight: right }]}>
        {children}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3,6,16,0.55)' },
  content: { flex: 1, pointerEvents: 'box-none' },
});
