import { apiClient } from '@/api/client';

import { PortalScreen } from '../kit';
import { usePortal } from '../usePortal';
import { SettingsForm } from './SettingsForm';

export function SettingsScreen() {
  const loaded = usePortal('site', (id) => apiClient.portalSite(id), 'Settings didn’t open.');
  const { data: site, reload, selectNext } = loaded;
  return (
    <PortalScreen page="Settings" loaded={loaded}>
      <SettingsForm key={site?.id} site={site} onChanged={reload} onDeleted={selectNext} />
    </PortalScreen>
  );
}
