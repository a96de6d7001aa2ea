import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { RelaySuppression } from '@/shared/relay';
import { TextLink } from '@/ui/TextLink';

import { ItemCard, Links } from './kit';
import { useChange } from './useChange';

type Props = { block: RelaySuppression; onChanged: () => Promise<unknown> };

export function BlockCard({ block: { email, stream, reason }, onChanged }: Props) {
  const change = useChange(onChanged);
  const remove = async () => {
    await apiClient.removeRelaySuppression({ email, stream });
    sayAloud(`${email} removed`);
  };
  const isOurs = reason === 'manual' && !email.includes('•');
  return (
    <ItemCard title={email} subtitle={`${stream} · ${reason}`}>
      {isOurs && (
        <Links>
          <TextLink
            title="Remove"
            label={`Remove ${email}`}
            disabled={change.running}
            onPress={() => change.run('Could not remove', remove)}
          />
        </Links>
      )}
    </ItemCard>
  );
}
