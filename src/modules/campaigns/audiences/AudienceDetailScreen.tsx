import { EVERYONE } from '@/shared/segments';

import { CampaignsPage } from '../CampaignsPage';
import { useAudiences } from '../records';
import type { CampaignsScreenProps } from '../routes';
import { AudienceBody } from './AudienceBody';

/** One audience by itself. One that is missing in the list shows under the name that led here. */
export function AudienceDetailScreen({ navigation, route }: CampaignsScreenProps<'AudienceDetail'>) {
  const { id, name } = route.params;
  const { data, ...audiences } = useAudiences('Could not load the audience');
  const audience = data?.find((one) => one.id === id) ?? { id, name, segmentJson: EVERYONE, members: 0 };
  return (
    <CampaignsPage
      section="audiences"
      subtitle={name}
      showBack
      fills={Boolean(data)}
      loaded={data ? undefined : audiences}
    >
      {data && <AudienceBody audience={audience} onChanged={audiences.reload} onDeleted={navigation.goBack} />}
    </CampaignsPage>
  );
}
