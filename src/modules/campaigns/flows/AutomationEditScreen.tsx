import { apiClient } from '@/api/client';
import { useOpened } from '@/ui/ways/useOpened';

import { CampaignsPage } from '../CampaignsPage';
import { useRecord } from '../useRecord';
import { FlowForm } from './FlowForm';

const WORDS = { missing: 'Flow not found.', failed: 'Could not open the flow' };

export function AutomationEditScreen() {
  const { id, duplicate = false } = useOpened();
  const { data, ...loaded } = useRecord('flow', id, () => apiClient.listAutomations(), WORDS);
  return (
    <CampaignsPage
      section="flows"
      subtitle={id && !duplicate ? 'Edit flow' : 'New flow'}
      showBack
      loaded={data ? undefined : loaded}
    >
      {data && <FlowForm flow={data.record} isCopy={duplicate} audiences={data.audiences} />}
    </CampaignsPage>
  );
}
