import AsyncStorage from '@react-native-async-storage/async-storage';
import { create } from 'zustand';

type ProductivityMenu = {
  /** Whether the drawer leaves out the sections that are not built yet. */
  hideUnbuilt: boolean;
  load: () => Promise<void>;
  setHideUnbuilt: (hideUnbuilt: boolean) => void;
};

const KEY = 'qv-productivity-hide-unbuilt';

/** Choices for this device, whoever is signed in. One that cannot be stored holds until the app closes. */
export const useProductivityMenu = create<ProductivityMenu>()((set) => ({
  hideUnbuilt: false,
  load: async () => {
    const stored = await AsyncStorage.getItem(KEY).catch(() => undefined);
    if (stored !== undefined) set({ hideUnbuilt: stored === '1' });
  },
  setHideUnbuilt: (hideUnbuilt) => {
    set({ hideUnbuilt });
    AsyncStorage.setItem(KEY, hideUnbuilt ? '1' : '0').catch(() => {});
  },
}));
