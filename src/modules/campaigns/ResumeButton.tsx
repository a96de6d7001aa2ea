import { apiClient } from '@/api/client';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

/** Lets campaigns go out again after too many complaints. */
export function ResumeButton({ title, onResumed }: { title: string; onResumed: () => Promise<unknown> }) {
  const resume = useAction(() => apiClient.unpauseCampaigns().then(onResumed), undefined, {
    alert: 'Could not resume',
  });
  return <OutlineButton title={title} loading={resume.running} onPress={resume.run} />;
}
