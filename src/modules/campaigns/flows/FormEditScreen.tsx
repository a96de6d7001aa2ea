import { apiClient } from '@/api/client';
import { useOpened } from '@/ui/ways/useOpened';

import { CampaignsPage } from '../CampaignsPage';
import { useRecord } from '../useRecord';
import { SignupFormForm } from './SignupFormForm';

const WORDS = { missing: 'Form not found.', failed: 'Could not open the form' };

export function FormEditScreen() {
  const { id, duplicate = false } = useOpened();
  const { data, ...loaded } = useRecord('form', id, () => apiClient.listForms(), WORDS);
  return (
    <CampaignsPage
      section="flows"
      subtitle={id && !duplicate ? 'Edit form' : 'New form'}
      showBack
      loaded={data ? undefined : loaded}
    >
      {data && <SignupFormForm form={data.record} isCopy={duplicate} audiences={data.audiences} />}
    </CampaignsPage>
  );
}
