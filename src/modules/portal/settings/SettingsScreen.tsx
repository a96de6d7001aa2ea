import { apiClient } from '@/api/client';

import { PortalNote, PortalScreen } from '../kit';
import { usePortal } from '../usePortal';
import { SettingsForm } from './SettingsForm';

export function SettingsScreen() {
  const loaded = usePortal('site', (id) => apiClient.portalSite(id), 'Settings didn’t open.');
  const { data: site, hasNone, reload, selectNext } = loaded;
  return (
    <PortalScreen page="Settings" loaded={loaded}>
      {hasNone && <PortalNote text="Create a portal from Portals first." />}
      <SettingsForm key={site?.id} site={site} onChanged={reload} onDeleted={selectNext} />
    </PortalScreen>
  );
}
