import { listAhead } from '@/modules/mail/mail.store';
import { useAuthStore } from '@/session/auth.store';
import { useAppearanceStore } from '@/theme/appearance.store';

/** Asks who comes back, and for the data of their first screen, before anything is drawn. */
export async function askAhead() {
  await Promise.all([useAppearanceStore.getState().hydrate(), useAuthStore.getState().bootstrap()]);
  await listAhead();
}
