import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';

import { catchBack } from '@/platform/catchBack';
import { keysGoInto, useFocusBack } from '@/platform/keysGoOn';
import { onlyTouched } from '@/platform/onlyTouched';
import { useSides } from '@/platform/sides';

import { useFade } from './useFade';

type Props = {
  /** What a screen reader calls it. */
  title: string;
  /** The id of the text that it says after that. */
  about?: string;
  /** What the system's own way back does. */
  onBack: () => void;
  /** What a tap beside the content does. */
  onBackdrop?: () => void;
  /** What a screen reader says of the ground. Without it, the content has a button of its own. */
  closeLabel?: string;
  /** The colour of a ground that hides the screens. */
  ground?: string;
  children: ReactNode;
};

/** What lies over all screens, on a dimmed ground (a modal). Back closes it and leads nowhere. */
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
