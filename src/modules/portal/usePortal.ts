import { apiClient } from '@/api/client';
import { createPersonalStore } from '@/session/person';
import { useLoaded } from '@/ui/loading/useLoaded';

type PortalPick = { portalId: string; setPortalId: (portalId: string) => void };

/** The portal that all screens of the module are about, until the app closes. */
const usePortalPick = createPersonalStore<PortalPick>((set) => ({
  portalId: '',
  setPortalId: (portalId) => set({ portalId }),
}));

/** All portals, and the selected one: the first, unless somebody has picked another that is still there. */
export function usePortalOverview() {
  const { data: overview, ...loaded } = useLoaded(
    ['portal', 'overview'],
    () => apiClient.portalOverview(),
    'Portal didn’t open.',
  );
  const { portalId: picked, setPortalId } = usePortalPick();
  const portals = overview?.portals ?? [];
  const selected = portals.find(({ id }) => id === picked) ?? portals[0];
  return { ...loaded, overview, portal: selected, portalId: selected?.id ?? '', setPortalId };
}

/** Data about the selected portal. Without a portal, nothing is loaded. */
export function usePortal<Data>(
  what: string,
  ask: (portalId: string) => Promise<Data>,
  fallback: string,
  options: { stays?: boolean } = {},
) {
  const portals = usePortalOverview();
  const { portalId, overview } = portals;
  const { data, show, ...loaded } = useLoaded<Data | null>(
    ['portal', what, portalId],
    async () => (portalId ? ask(portalId) : null),
    fallback,
    options,
  );
  return {
    portalId,
    portal: portals.portal,
    data: data ?? undefined,
    show,
    /** Whether there is no portal. That is known only once they are loaded. */
    hasNone: overview?.portals.length === 0,
    loading: portals.loading || loaded.loading,
    error: portals.error ?? loaded.error,
    refreshing: portals.refreshing || loaded.refreshing,
    reload: () => Promise.all([portals.reload(), loaded.reload()]),
    /** Selects another portal, when the selected one is gone. */
    selectNext: () => {
      portals.setPortalId('');
      return portals.reload();
    },
  };
}
