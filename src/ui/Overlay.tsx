import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Modal, Pressable, StyleSheet } from 'react-native';

import { catchBack } from '@/platform/catchBack';

import { useFade } from './useFade';

type Props = {
  /** What the system's own way back does. */
  onBack: () => void;
  /** What a tap beside the content does. */
  onBackdrop?: () => void;
  /** What a screen reader says of the ground. Without it, the content has a button of its own. */
  closeLabel?: string;
  children: ReactNode;
};

/** What lies over all screens, on a dimmed ground (a modal). Back closes it and leads nowhere. */
export function Overlay({ onBack, onBackdrop, closeLabel, children }: Props) {
  const close = useEffectEvent(onBack);
  useEffect(() => catchBack(() => close()), []);
  return (
    <Modal transparent {...useFade()} statusBarTranslucent onRequestClose={onBack}>
      <Pressable
        role="button"
        accessibilityLabel={closeLabel}
        aria-hidden={!closeLabel}
        style={styles.backdrop}
        onPress={onBackdrop}
      />
      {children}
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3,6,16,0.62)' },
});
