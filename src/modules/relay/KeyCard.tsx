import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import type { RelayKey } from '@/shared/relay';
import { TextLink } from '@/ui/TextLink';

import { keyName, keyState } from './format';
import { ItemCard, Links } from './kit';
import { useChange } from './useChange';

const LABEL_MAX = 80;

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
    const typed = { label: label.trim().slice(0, LABEL_MAX) };
    await apiClient.patchRelayKey(id, goingOnFrom({ label: apiKey.label }, typed));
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
            onPress={() => change.run('Could not revoke', () => apiClient.revokeRelayKey(apiKey))}
          />
        </Links>
      )}
    </ItemCard>
  );
}
