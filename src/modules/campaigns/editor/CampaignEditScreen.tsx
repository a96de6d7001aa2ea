import { apiClient } from '@/api/client';

import { CampaignsPage } from '../CampaignsPage';
import type { CampaignsScreenProps } from '../routes';
import { useRecord } from '../useRecord';
import { CampaignForm } from './CampaignForm';

const WORDS = { missing: 'Campaign not found.', failed: 'Could not open the campaign' };

export function CampaignEditScreen({ route }: CampaignsScreenProps<'CampaignEdit'>) {
  const { id, duplicate = false } = route.params ?? {};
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
