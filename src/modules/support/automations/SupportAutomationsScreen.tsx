/*
 * Lists the automation rules, with a template for adding one below them. The loader's reload is
 * handed to the rule blocks and to the template, so a switch, a deletion or a new rule leads to a
 * fresh fetch and not to a local edit of the list.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { RuleBlock } from './RuleBlock';
import { RuleTemplate } from './RuleTemplate';

export function SupportAutomationsScreen({ route }: SupportScreenProps<'SupportAutomations'>) {
  const styles = useStyles();
  const loaded = useLoaded(['support', 'rules'], apiClient.listSupportAutomations, 'Failed to load automations');
  // rules is undefined until it has loaded, which hides the count; an empty list reads 'No rules
  // yet'.
  const { data: rules, reload } = loaded;
  // Follows the number of rows. When a rule is deleted the ones below move up, and a second tap in
  // the same place would hit another rule, so the blocks' buttons are disabled while this is true.
  const hasMoved = useRowLeft(rules?.length);
  return (
    <HelpDeskPage page={route.params?.label ?? 'Automations'} loaded={loaded}>
      <PageTitle
        title="Automations"
        lede="Let rules sort new tickets for you. A rule runs on later tickets, not from this screen."
      />
      <Panel>
        <View style={styles.head}>
          <Heading text="Automations" />
          {rules && <Text style={styles.count}>{rules.length === 0 ? 'No rules yet' : `${rules.length} rules`}</Text>}
        </View>
        {rules?.map((rule) => (
          <RuleBlock key={rule.id} rule={rule} disabled={hasMoved} onChanged={reload} />
        ))}
        <RuleTemplate onCreated={reload} />
      </Panel>
    </HelpDeskPage>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
  count: { ...typography.detail, color: c.muted },
}));
