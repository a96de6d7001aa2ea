import { Appearance } from 'react-native';

import { useAppearanceStore } from '@/theme/appearance.store';

/**
 * Gives the system's own parts, such as the keyboard, the appearance that the person has chosen here, whatever they
 * chose for the phone.
 */
const wear = ({ mode }: { mode: 'light' | 'dark' }) => Appearance.setColorScheme(mode);
wear(useAppearanceStore.getState());
useAppearanceStore.subscribe(wear);
