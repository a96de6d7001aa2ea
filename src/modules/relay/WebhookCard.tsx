import { apiClient } from '@/api/client';
import type { RelayWebhook } from '@/shared/relay';
import { alert, confirm } from '@/ui/dialogs';

import { ItemCard, Links, SwitchRow, TextLink } from './kit';
import { useChange } from './useChange';

type Props = { webhook: RelayWebhook; onChanged: () => Promise<unknown> };

export function WebhookCard({ webhook: { id, url, enabled }, onChanged }: Props) {
  const change = useChange(onChanged);
  const replay = async () => {
    await apiClient.replayRelayWebhook(id);
    alert('Replay queued');
  };
  const remove = async () => {
    if (await confirm({ title: 'Delete endpoint', message: url, action: 'Delete' }))
      await apiClient.deleteRelayWebhook(id);
  };
  return (
    <ItemCard title={url}>
      <SwitchRow
        label={enabled ? 'On' : 'Off'}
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
