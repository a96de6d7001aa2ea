import { listAhead } from '@/modules/mail/mail.store';
import { useAuthStore } from '@/session/auth.store';
import { useAppearanceStore } from '@/theme/appearance.store';

/** Finds out who comes back, and what their first screen shows, and how. */
export async function askAhead() {
  await Promise.all([useAppearanceStore.getState().hydrate(), useAuthStore.getState().bootstrap()]);
  await listAhead();
}
