import type { ModalProps } from 'react-native';

/** How what lies over all screens comes and goes. */
export const useFade = (): ModalProps => ({ animationType: 'fade' });
