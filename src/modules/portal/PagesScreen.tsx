import { apiClient } from '@/api/client';
import { rowsOf } from '@/ui/page/Page';
import { Tappable } from '@/ui/Tappable';

import { CardTitle, PortalButton, PortalCard, PortalNote, PortalScreen } from './kit';
import type { PortalScreenProps } from './routes';
import { usePortal } from './usePortal';

export function PagesScreen({ navigation }: PortalScreenProps<'PortalPages'>) {
  const loaded = usePortal('pages', (id) => apiClient.portalPages(id), 'Pages didn’t open.');
  const { data: pages, portalId } = loaded;
  return (
    <PortalScreen
      page="Pages"
      loaded={loaded}
      rows={rowsOf(pages, ({ id, title, path, status, audience }) => (
        <Tappable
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
    >
      {portalId !== '' && (
        <PortalButton title="New page" onPress={() => navigation.navigate('PortalPage', { portalId })} />
      )}
    </PortalScreen>
  );
}
