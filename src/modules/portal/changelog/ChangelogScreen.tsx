import { apiClient } from '@/api/client';
import { useRowLeft } from '@/ui/lists/useRowLeft';

import { PortalNote, PortalScreen } from '../kit';
import { usePortal } from '../usePortal';
import { EntryCard } from './EntryCard';
import { NewEntry } from './NewEntry';

async function loadChangelog(portalId: string) {
  const [entries, specs] = await Promise.all([apiClient.portalChangelog(portalId), apiClient.portalSpecs(portalId)]);
  return { entries, specs };
}

export function ChangelogScreen() {
  const loaded = usePortal('changelog', loadChangelog, 'The changelog didn’t open.');
  const { data, portalId, reload } = loaded;
  const hasMoved = useRowLeft(data?.entries.length);
  return (
    <PortalScreen page="Changelog" loaded={loaded}>
      <PortalNote text="You write the entry. If two specs exist, the newest pair adds a real operation diff. No partner list and no email." />
      <NewEntry portalId={portalId} specs={data?.specs ?? []} onAdded={reload} />
      {data?.entries.map((entry) => (
        <EntryCard key={entry.id} entry={entry} disabled={hasMoved} onDeleted={reload} />
      ))}
    </PortalScreen>
  );
}
