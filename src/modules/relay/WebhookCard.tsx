import { apiClient } from '@/api/client';
import { capitalized } from '@/shared/basics/capitals';
import type { RelayWebhook } from '@/shared/relay';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { TextLink } from '@/ui/TextLink';

import { makerOf } from './format';
import { ItemCard, Links, RelaySwitch } from './kit';
import { useChange } from './useChange';

type Props = { webhook: RelayWebhook; onChanged: () => Promise<unknown> };

export function WebhookCard({ webhook, onChanged }: Props) {
  const { id, url, enabled } = webhook;
  const change = useChange(onChanged);
  const replay = async () => {
    await apiClient.replayRelayWebhook(id);
    alert('Replay queued');
  };
  const remove = async () => {
    if (await confirm({ title: 'Delete endpoint', message: url, action: 'Delete' }))
      await apiClient.deleteRelayWebhook(webhook.id, webhook);
  };
  return (
    <ItemCard title={url} subtitle={capitalized(makerOf(webhook) ?? '')}>
      <RelaySwitch
        title={enabled ? 'On' : 'Off'}
        label={url}
        value={enabled}
        disabled={change.running}
        onChange={(isOn) => change.run('Could not switch', () => apiClient.patchRelayWebhook(id, isOn))}
      />
      <Links>
        <TextLink
          title="Replay"
          label={`Replay ${url}`}
          disabled={change.running}
          onPress={() => change.run('Could not replay', replay)}
        />
        <TextLink
          title="Delete"
          label={`Delete ${url}`}
          danger
          disabled={change.running}
          onPress={() => change.run('Could not delete', remove)}
        />
      </Links>
    </ItemCard>
  );
}
