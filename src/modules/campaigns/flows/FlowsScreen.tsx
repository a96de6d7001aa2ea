import { useNavigation } from '@react-navigation/native';
import Plus from 'lucide-react-native/icons/plus';

import { replaced } from '@/shared/basics/lists';
import { parseFlow } from '@/shared/flows';
import { Heading } from '@/ui/Heading';
import { EmptyText } from '@/ui/lists/EmptyText';
import { OutlineButton } from '@/ui/OutlineButton';
import { PageTitle } from '@/ui/page/PageTitle';

import { CampaignsPage } from '../CampaignsPage';
import { Note } from '../kit';
import { useAudiences, useFlows, useForms, useSettings } from '../records';
import type { CampaignsNavigation } from '../routes';
import { FlowCard } from './FlowCard';
import { FormCard } from './FormCard';

/** What happens by itself, and how people get onto the lists. */
export function FlowsScreen() {
  const navigation = useNavigation<CampaignsNavigation>();
  const [flows, forms, audiences, settings] = [useFlows(), useForms(), useAudiences(), useSettings()];
  // The settings only add a badge, so the page does without them.
  const needed = [flows, forms, audiences];
  const loaded = {
    loading: needed.some(({ loading }) => loading),
    error: needed.find(({ error }) => error)?.error ?? null,
    refreshing: flows.refreshing,
    reload: () => Promise.all([...needed, settings].map(({ reload }) => reload())),
  };
  /** The name of the list that something is for. It may be gone. */
  const nameOf = (audienceId: string) => {
    const audience = audiences.data?.find(({ id }) => id === audienceId);
    return audience?.name ?? (audiences.data ? 'Choose an audience' : '…');
  };
  return (
    <CampaignsPage section="flows" loaded={loaded}>
      <PageTitle
        title="Flows and forms"
        lede="Flows send after someone joins, opens, clicks, unsubscribes or reaches a date. Forms collect a real yes."
      />
      <Heading text="Automations" />
      <Note text="New flows stay off until you turn them on · usual gap 16 hours" />
      <OutlineButton
        title="New flow"
        icon={Plus}
        testID="automation-new"
        onPress={() => navigation.navigate('AutomationEdit')}
      />
      {flows.data?.map((flow) => {
        const { audienceId } = parseFlow(flow.definitionJson);
        return (
          <FlowCard
            key={flow.id}
            flow={flow}
            audienceName={audienceId ? nameOf(audienceId) : 'Any list'}
            onSwitched={(saved) => flows.show((all) => all && replaced(all, saved))}
          />
        );
      })}
      {flows.data?.length === 0 && <EmptyText text="No flows yet. A new flow is saved off until you turn it on." />}

      <Heading text="Signup forms" />
      <Note text="Build the page in Site Builder · confirmations go through Relay" />
      <OutlineButton title="New form" icon={Plus} testID="form-new" onPress={() => navigation.navigate('FormEdit')} />
      {forms.data?.map((form) => (
        <FormCard
          key={form.id}
          form={form}
          audienceName={nameOf(form.audienceId)}
          doubleOptIn={settings.data?.double_opt_in ?? false}
        />
      ))}
      {forms.data?.length === 0 && <EmptyText text="No forms yet. A form needs an audience." />}
    </CampaignsPage>
  );
}
