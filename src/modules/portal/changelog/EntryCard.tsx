import { apiClient } from '@/api/client';
import type { PortalChangelogEntry } from '@/shared/portal';
import { useAction } from '@/ui/loading/useAction';

import { CardTitle, PortalButton, PortalCard, PortalError, PortalNote } from '../kit';

type Props = { entry: PortalChangelogEntry; disabled: boolean; onDeleted: () => Promise<unknown> };

export function EntryCard({ entry, disabled, onDeleted }: Props) {
  const { version, title, body, diff } = entry;
  const remove = useAction(
    () => apiClient.portalDeleteChangelog(entry.id, entry).finally(onDeleted), // A colleague may have deleted the entry already.
    'The entry was not deleted.',
  );
  return (
    <PortalCard
      foot={
        <PortalButton
          compact
          tone="danger"
          title="Delete"
          of={version}
          disabled={disabled || remove.running}
          onPress={remove.run}
        />
      }
    >
      <CardTitle text={`${version} · ${title}`} />
      {body !== '' && <PortalNote text={body} />}
      {diff.map(({ kind, method, path }) => (
        <PortalNote key={`${kind} ${method} ${path}`} text={`${kind}: ${method} ${path}`} />
      ))}
      <PortalError text={remove.error} />
    </PortalCard>
  );
}
