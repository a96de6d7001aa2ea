import { apiClient } from '@/api/client';
import { useOpened } from '@/ui/ways/useOpened';

import { CampaignsPage } from '../CampaignsPage';
import { useRecord } from '../useRecord';
import { CampaignForm } from './CampaignForm';

const WORDS = { missing: 'Campaign not found.', failed: 'Could not open the campaign' };

export function CampaignEditScreen() {
  const { id, duplicate = false } = useOpened();
  const { data, ...loaded } = useRecord('campaign', id, () => apiClient.listCampaigns(), WORDS);
  return (
    <CampaignsPage
      section="campaigns"
      subtitle={id && !duplicate ? 'Edit campaign' : 'New campaign'}
      showBack
      loaded={data ? undefined : loaded}
    >
      {data && <CampaignForm campaign={data.record} isCopy={duplicate} audiences={data.audiences} />}
    </CampaignsPage>
  );
}
