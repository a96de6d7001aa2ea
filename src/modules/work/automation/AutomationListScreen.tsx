import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Zap from 'lucide-react-native/icons/zap';

import type { AutomationRule } from '@/shared/automation';
import { replaced } from '@/shared/basics/lists';
import { GOLD } from '@/theme/palettes';
import { DashedBox } from '@/ui/DashedBox';
import { useLoaded } from '@/ui/loading/useLoaded';
import { InView } from '@/ui/page/InView';
import { PageTitle } from '@/ui/page/PageTitle';
import { QuietButton } from '@/ui/QuietButton';

import type { WorkScreenProps } from '../routes';
import { AutomationShell } from './AutomationShell';
import { RuleBuilder } from './RuleBuilder';
import { RuleCard } from './RuleCard';
import { SECTIONS } from './sections';
import { useRuleBuilder } from './useRuleBuilder';

/** The rules of the organisation, and the place where they are written. */
export function AutomationListScreen({ navigation }: WorkScreenProps<'AutomationList'>) {
  const rules = useLoaded(SECTIONS.flows.key, SECTIONS.flows.list, 'Could not load rules.');
  const show = (rule: AutomationRule) => rules.show((list) => list && replaced(list, rule));
  const builder = useRuleBuilder({ ...rules, show });

  const reload = () => {
    builder.onSave.reset();
    return rules.reload();
  };
  const openTemplates = () =>
    navigation.navigate('AutomationTemplates', { path: 'automation/templates', label: 'Templates' }, { pop: true });
  return (
    <AutomationShell
      section="flows"
      loaded={{ ...rules, reload }}
      error={builder.onSave.error}
      onNewRule={builder.begin}
    >
      <PageTitle title="Flows" lede="Rules that act on work items for you" />
      <QuietButton narrow icon={LayoutTemplate} title="Start from a template" onPress={openTemplates} />
      {rules.data?.length === 0 && !rules.error && (
        <DashedBox
          icon={Zap}
          iconColor={GOLD}
          title="No rules yet"
          body="Build your first one below, or start from one of the four templates."
        />
      )}
      {rules.data?.map((rule) => (
        <RuleCard
          key={rule.id}
          rule={rule}
          isEdited={rule.id === builder.edited?.id}
          onShow={show}
          onReload={rules.reload}
          onEdit={() => builder.open(rule)}
          onDeleted={() => builder.drop(rule)}
        />
      ))}
      <InView of={builder.begun}>
        <RuleBuilder key={builder.begun} {...builder} />
      </InView>
    </AutomationShell>
  );
}
