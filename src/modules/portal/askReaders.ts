import { apiClient } from '@/api/client';
import { isOpen } from '@/shared/portal';
import { confirm } from '@/ui/dialogs/dialogs';

/**
 * Asks before something that everybody reads at once where the portal is public. Gives what the person has seen of that,
 * or nothing when they would rather not.
 */
export async function askReaders(portalId: string, { what, action }: { what: string; action: string }) {
  const seen = { isOpen: isOpen(await apiClient.portalSite(portalId)) };
  const message = `Everybody who reads this portal sees ${what} at once.`;
  return !seen.isOpen || (await confirm({ title: `${action}?`, message, action, harmless: true })) ? seen : null;
}
