import type { ModalProps } from 'react-native';

/** The animation of modals. */
export const useFade = (): ModalProps => ({ animationType: 'fade' });
