import { listAhead } from '@/modules/mail/mail.store';
import { useAuthStore } from '@/session/auth.store';

/** Finds out who comes back, and what their first screen shows. */
export async function askAhead() {
  await useAuthStore.getState().bootstrap();
  await listAhead();
}
