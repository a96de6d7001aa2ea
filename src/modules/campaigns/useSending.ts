import { apiClient } from '@/api/client';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';

/** Does something with the campaign that is on the screen: it is stored first, and when that fails nothing is done. */
export type Step = (go: (id: string, seen: object) => Promise<unknown>) => Promise<unknown>;

/** Sends a campaign, or a test of it, after a question. */
export function useSending(step: Step, onSent: () => void) {
  const test = useAction(
    async () => {
      const isWanted = await confirm({
        title: 'Send a test',
        message: 'This sends one copy to you. It does not go to the audience.',
        action: 'Send test',
        harmless: true,
      });
      if (!isWanted) return;
      await step(apiClient.testCampaign);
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
        harmless: true,
      });
      if (!isWanted) return;
      await step((id, seen) => apiClient.sendCampaign(id, undefined, seen));
      onSent();
      alert('Sent', 'The campaign is on its way.');
    },
    undefined,
    { alert: 'Could not send' },
  );
  return { test, send };
}
