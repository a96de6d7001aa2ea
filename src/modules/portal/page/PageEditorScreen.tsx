import type { PortalDocPage } from '@/shared/portal';
import { useLoaded } from '@/ui/loading/useLoaded';

import { PortalScreen } from '../kit';
import type { PortalScreenProps } from '../routes';
import { findPage } from './findPage';
import { PageForm } from './PageForm';

const NEW: Omit<PortalDocPage, 'id'> = { title: '', path: '/guides/', body: '', audience: 'public', status: 'draft' };

export function PageEditorScreen({ route }: PortalScreenProps<'PortalPage'>) {
  const { portalId, id } = route.params;
  return id ? <StoredPage portalId={portalId} id={id} /> : <NewPage portalId={portalId} />;
}

const NewPage = ({ portalId }: { portalId: string }) => (
  <PortalScreen page="New page" back>
    <PageForm portalId={portalId} page={NEW} />
  </PortalScreen>
);

/** The editor of a loaded page: nothing can be saved over one that has not loaded. */
function StoredPage({ portalId, id }: { portalId: string; id: string }) {
  const find = () => findPage(portalId, id);
  const loaded = useLoaded(['portal', 'page', id], find, 'The page didn’t open.', { anew: true });
  return (
    <PortalScreen page="Edit page" back loaded={loaded}>
      {loaded.data && <PageForm portalId={portalId} id={id} page={loaded.data} />}
    </PortalScreen>
  );
}
