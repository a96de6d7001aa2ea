import { apiClient } from '@/api/client';
import { alert, confirm } from '@/ui/dialogs';
import { useAction } from '@/ui/useAction';

/**
 * Sends a campaign, or a test of it, after a question. What goes out is what is on the screen: `saved` stores it first
 * and gives its id, and when that fails nothing is sent.
 */
export function useSending(saved: () => Promise<string>, onSent: () => void) {
  const test = useAction(
    async () => {
      const isWanted = await confirm({
        title: 'Send a test',
        message: 'This sends one copy to you. It does not go to the audience.',
        action: 'Send test',
      });
      if (!isWanted) return;
      await apiClient.testCampaign(await saved());
      alert('Sent', 'The test is on its way to you.');
    },
    undefined,
    { alert: 'Test failed' },
  );
  const send = useAction(
    async () => {
      const isWanted = await confirm({
        title: 'Send campaign',
        message: 'This sends to subscribed people in the audience. A test does not.',
        action: 'Send',
      });
      if (!isWanted) return;
      await apiClient.sendCampaign(await saved());
      onSent();
      alert('Sent', 'The campaign is on its way.');
    },
    undefined,
    { alert: 'Could not send' },
  );
  return { test, send };
}
