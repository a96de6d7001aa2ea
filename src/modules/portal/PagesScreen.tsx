import { apiClient } from '@/api/client';
import { Tappable } from '@/ui/Tappable';

import { CardTitle, PortalButton, PortalCard, PortalNote, PortalScreen } from './kit';
import type { PortalScreenProps } from './routes';
import { usePortal } from './usePortal';

export function PagesScreen({ navigation }: PortalScreenProps<'PortalPages'>) {
  const loaded = usePortal('pages', (id) => apiClient.portalPages(id), 'Pages didn’t open.');
  const { data: pages, portalId } = loaded;
  return (
    <PortalScreen page="Pages" loaded={loaded}>
      {portalId !== '' && (
        <PortalButton title="New page" onPress={() => navigation.navigate('PortalPage', { portalId })} />
      )}
      {pages?.map(({ id, title, path, status, audience }) => (
        <Tappable
          key={id}
          label={title}
          description={[path, status, audience]}
          onPress={() => navigation.navigate('PortalPage', { portalId, id })}
        >
          <PortalCard>
            <CardTitle text={title} />
            <PortalNote text={[path, status, audience].join(' · ')} />
          </PortalCard>
        </Tappable>
      ))}
    </PortalScreen>
  );
}
