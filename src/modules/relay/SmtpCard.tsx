import { apiClient } from '@/api/client';
import type { RelaySmtpCredential } from '@/shared/relay';
import { TextLink } from '@/ui/TextLink';

import { smtpState } from './format';
import { ItemCard, Links } from './kit';
import { useChange } from './useChange';

type Props = { credential: RelaySmtpCredential; onChanged: () => Promise<unknown> };

export function SmtpCard({ credential, onChanged }: Props) {
  const { username, revokedAt } = credential;
  const change = useChange(onChanged);
  return (
    <ItemCard title={username} subtitle={smtpState(credential)}>
      {!revokedAt && (
        <Links>
          <TextLink
            title="Revoke"
            label={`Revoke ${username}`}
            danger
            disabled={change.running}
            onPress={() => change.run('Could not revoke', () => apiClient.revokeRelaySmtp(credential.id, credential))}
          />
        </Links>
      )}
    </ItemCard>
  );
}
