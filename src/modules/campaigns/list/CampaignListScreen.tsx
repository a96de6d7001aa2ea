import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';

import { Chip } from '@/ui/Chip';
import { SearchField } from '@/ui/forms/SearchField';
import { GoldButton } from '@/ui/GoldButton';
import { EmptyText } from '@/ui/lists/EmptyText';
import { PageTitle } from '@/ui/page/PageTitle';
import { SideBySide } from '@/ui/SideBySide';
import { useAskedForNew } from '@/ui/ways/useAskedForNew';

import { CampaignsPage } from '../CampaignsPage';
import { Note } from '../kit';
import { LoadFailure } from '../LoadFailure';
import { ReportStrip } from '../ReportStrip';
import { useAudiences, useCampaigns, useReport, useSettings } from '../records';
import type { CampaignsScreenProps } from '../routes';
import { CampaignCard } from './CampaignCard';
import { accentAt, allLabel, type Filter, findCampaigns, shownLabel } from './campaigns';
import { NewCampaignDialog } from './NewCampaignDialog';
import { PausedBanner } from './PausedBanner';
import { useNewCampaign } from './useNewCampaign';

const ABOUT =
  'One email to people who asked to hear from you. Write it, choose an audience, then send a test to yourself before it goes out.';

export function CampaignListScreen({ navigation }: CampaignsScreenProps<'CampaignList'>) {
  const campaigns = useCampaigns();
  const audiences = useAudiences();
  const report = useReport();
  const settings = useSettings();
  const reload = () => Promise.all([campaigns, audiences, report, settings].map((loaded) => loaded.reload()));
  const missing = [audiences, report, settings].find(({ data, error }) => error && !data);
  const [filter, setFilter] = useState<Filter>('all');
  const [query, setQuery] = useState('');
  const draft = useNewCampaign(reload);
  const [isWriting, setWriting] = useState(false);
  useAskedForNew(() => setWriting(true));

  const all = campaigns.data ?? [];
  const shown = findCampaigns(all, filter, query);
  return (
    <CampaignsPage section="campaigns" loaded={{ ...campaigns, reload }} onNewCampaign={() => setWriting(true)}>
      <PageTitle kicker="Marketing" title="Campaigns" lede={ABOUT} />
      <GoldButton title="New campaign" icon={Plus} testID="campaign-new" onPress={() => setWriting(true)} />
      {campaigns.data && missing && <LoadFailure of={{ ...missing, reload }} />}
      {settings.data?.campaigns_paused && <PausedBanner onResumed={reload} />}
      {report.data && (
        <ReportStrip
          report={report.data}
          onPress={() => navigation.navigate('CampaignReports', { path: 'reports', label: 'Reports' })}
        />
      )}
      {campaigns.data && (
        <>
          <SideBySide>
            <Chip label={allLabel(all)} selected={filter === 'all'} onPress={() => setFilter('all')} />
            <Chip
              label="With an audience"
              selected={filter === 'with an audience'}
              onPress={() => setFilter('with an audience')}
            />
          </SideBySide>
          <SearchField placeholder="Search by name or subject" value={query} onChange={setQuery} found={shown.length} />
          {shown.map((campaign, index) => (
            <CampaignCard
              key={campaign.id}
              campaign={campaign}
              audiences={audiences.data}
              accent={accentAt(index)}
              onDeleted={reload}
            />
          ))}
          {shown.length === 0 && (
            <EmptyText
              text={
                all.length > 0
                  ? 'Nothing matches that search.'
                  : 'No campaigns yet. A draft stays here until you send it.'
              }
            />
          )}
          {all.length > 0 && <Note text={shownLabel(shown.length, all)} />}
        </>
      )}
      {isWriting && (
        <NewCampaignDialog
          draft={draft}
          audiences={audiences}
          onHide={() => setWriting(false)}
          onOpen={(id) => navigation.navigate('CampaignEdit', { id })}
        />
      )}
    </CampaignsPage>
  );
}
