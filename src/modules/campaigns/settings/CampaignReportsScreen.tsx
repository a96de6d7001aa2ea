import { PageTitle } from '@/ui/page/PageTitle';

import { CampaignsPage } from '../CampaignsPage';
import { ReportStrip } from '../ReportStrip';
import { ResumeButton } from '../ResumeButton';
import { useReport } from '../records';

export function CampaignReportsScreen() {
  const report = useReport();
  return (
    <CampaignsPage section="campaigns" subtitle="Reports" showBack loaded={report}>
      <PageTitle
        title="Reports"
        lede="How Campaigns mail did. Complaints are measured over 7 days against accepted or delivered messages."
      />
      {report.data && <ReportStrip report={report.data} />}
      {report.data?.paused && <ResumeButton title="Resume sending" onResumed={report.reload} />}
    </CampaignsPage>
  );
}
