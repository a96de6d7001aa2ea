import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import type { RelayKey } from '@/shared/relay';
import { TextLink } from '@/ui/TextLink';

import { keyName, keyState } from './format';
import { ItemCard, Links } from './kit';
import { useChange } from './useChange';

type Props = {
  apiKey: RelayKey;
  /** The typed label of a new key. */
  label: string;
  onLabelled: () => void;
  onChanged: () => Promise<unknown>;
};

export function KeyCard({ apiKey, label, onLabelled, onChanged }: Props) {
  const { id, revokedAt } = apiKey;
  const name = keyName(apiKey);
  const change = useChange(onChanged);
  const rename = async () => {
    await apiClient.patchRelayKey(id, goingOnFrom({ label: apiKey.label }, { label: label.trim() }));
    onLabelled();
  };
  return (
    <ItemCard title={name} subtitle={keyState(apiKey)}>
      {!revokedAt && (
        <Links>
          <TextLink
            title="Apply label"
            label={`Apply label to ${name}`}
            disabled={change.running || !label.trim()}
            onPress={() => change.run('Could not rename', rename)}
          />
          <TextLink
            title="Revoke"
            label={`Revoke ${name}`}
            danger
            disabled={change.running}
            onPress={() => change.run('Could not revoke', () => apiClient.revokeRelayKey(apiKey.id, apiKey))}
          />
        </Links>
      )}
    </ItemCard>
  );
}
