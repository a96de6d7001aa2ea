import { apiClient } from '@/api/client';
import type { PortalRedirect } from '@/shared/portal';
import { useAction } from '@/ui/loading/useAction';

import { PortalButton, PortalCard, PortalError, PortalNote } from '../kit';

type Props = { redirect: PortalRedirect; disabled: boolean; onRemoved: () => Promise<unknown> };

export function RedirectCard({ redirect, disabled, onRemoved }: Props) {
  const { fromPath, toPath } = redirect;
  const remove = useAction(
    () => apiClient.portalDeleteRedirect(redirect.id, redirect).finally(onRemoved), // A colleague may have deleted the redirect already.
    'The redirect was not removed.',
  );
  return (
    <PortalCard
      foot={
        <PortalButton
          compact
          tone="danger"
          title="Remove redirect"
          of={fromPath}
          disabled={disabled || remove.running}
          onPress={remove.run}
        />
      }
    >
      <PortalNote text={`${fromPath} → ${toPath}`} />
      <PortalError text={remove.error} />
    </PortalCard>
  );
}
