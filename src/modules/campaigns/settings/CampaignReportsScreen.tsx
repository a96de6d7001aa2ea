import { apiClient } from '@/api/client';
import { useAction } from '@/ui/useAction';

import { CampaignsPage } from '../CampaignsPage';
import { OutlineButton, PageTitle } from '../kit';
import { ReportStrip } from '../ReportStrip';
import { useReport } from '../records';

export function CampaignReportsScreen() {
  const report = useReport();
  const resume = useAction(() => apiClient.unpauseCampaigns().then(report.reload), undefined, {
    alert: 'Could not resume',
  });
  return (
    <CampaignsPage section="campaigns" subtitle="Reports" showBack loaded={report}>
      <PageTitle
        title="Reports"
        subtitle="How Campaigns mail did. Complaints are measured over 7 days against accepted or delivered messages."
      />
      {report.data && <ReportStrip report={report.data} />}
      {report.data?.paused && <OutlineButton title="Resume sending" loading={resume.running} onPress={resume.run} />}
    </CampaignsPage>
  );
}
