import AsyncStorage from '@react-native-async-storage/async-storage';
import { expect, test, vi } from 'vitest';

import { useAppearanceStore } from './appearance.store';

const appearance = () => useAppearanceStore.getState();
vi.spyOn(AsyncStorage, 'setItem').mockResolvedValue();

test.each([
  ['dark', 'dark'],
  ['Dark', 'light'],
  [null, 'light'],
])('stored as %s, the app starts %s', async (stored, mode) => {
  useAppearanceStore.setState(useAppearanceStore.getInitialState(), true);
  vi.spyOn(AsyncStorage, 'getItem').mockResolvedValue(stored);
  await appearance().hydrate();
  expect(appearance().mode).toBe(mode);
});

test('what the person chooses before the stored appearance has been read stays', async () => {
  vi.spyOn(AsyncStorage, 'getItem').mockResolvedValue('light');
  appearance().setMode('light');
  const reading = appearance().hydrate();
  appearance().toggle();
  await reading;
  expect(appearance().mode).toBe('dark');
});
