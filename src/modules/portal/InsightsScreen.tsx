import { apiClient } from '@/api/client';

import { CardTitle, PortalCard, PortalNote, PortalScreen } from './kit';
import { usePortal } from './usePortal';

export function InsightsScreen() {
  const loaded = usePortal('insights', (id) => apiClient.portalInsights(id), 'Insights didn’t open.');
  const { data: figures } = loaded;
  return (
    <PortalScreen page="Insights" loaded={loaded}>
      {figures && (
        <PortalCard>
          <CardTitle text={`Page views (30 d): ${figures.pageViews30d}`} />
          <PortalNote text={`Published ${figures.publishedPages} · Drafts ${figures.draftPages}`} />
          <PortalNote text={`Asks answered ${figures.asksResolved} of ${figures.asksTotal}`} />
          <PortalNote text={`Searches with 0 hits: ${figures.searchesMissed}`} />
          <PortalNote text={`Helpful ${figures.helpful} · Not helpful ${figures.notHelpful}`} />
        </PortalCard>
      )}
      {figures?.topPages?.map(({ path, title, views }) => (
        <PortalNote key={path} text={`${title} · ${views} views`} />
      ))}
      <PortalNote text="API calls, tickets deflected, and savings are not measured here." />
    </PortalScreen>
  );
}
