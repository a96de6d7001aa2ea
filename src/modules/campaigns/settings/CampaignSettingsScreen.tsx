import { PageTitle } from '@/ui/page/PageTitle';

import { CampaignsPage } from '../CampaignsPage';
import { useSettings } from '../records';
import { SettingsForm } from './SettingsForm';

export function CampaignSettingsScreen() {
  const { data, show, ...loaded } = useSettings();
  return (
    <CampaignsPage section="settings" loaded={loaded}>
      <PageTitle
        title="Settings"
        lede="The name and address in every footer, how often someone hears from you, and who approves a send."
      />
      {data && <SettingsForm settings={data} onChanged={show} onReload={loaded.reload} />}
    </CampaignsPage>
  );
}
