import { useNavigation } from '@react-navigation/native';
import Workflow from 'lucide-react-native/icons/workflow';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { goingOnFrom } from '@/api/goesOnFrom';
import { useRefusal } from '@/session/useRefusal';
import { countLabel } from '@/shared/basics/countLabel';
import { parseFlow } from '@/shared/flows';
import { FLOW_TRIGGER_LABELS, type MarketingFlow } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Toggle } from '@/ui/forms/Toggle';
import { Heading } from '@/ui/Heading';
import { useAction } from '@/ui/loading/useAction';
import { Note } from '@/ui/Note';
import { Panel } from '@/ui/Panel';
import { useWordRoom } from '@/ui/useWordRoom';

import type { CampaignsNavigation } from '../routes';
import { Tile } from '../Tile';
import { CardButtons } from './CardButtons';
import { FlowChain } from './FlowChain';

type Props = { flow: MarketingFlow; audienceName: string; onSwitched: (flow: MarketingFlow) => void };

/** A flow with its chain of steps. Its switch moves once the server has taken the change. */
export function FlowCard({ flow, audienceName, onSwitched }: Props) {
  const styles = useStyles();
  const { newBg, newFg } = useCalPalette();
  const navigation = useNavigation<CampaignsNavigation>();
  const { id, name, enabled, definitionJson } = flow;
  const { type, steps } = parseFlow(definitionJson);
  const refusal = useRefusal('mail.outside');
  const toggle = useAction(
    async (on: boolean) => onSwitched(await apiClient.saveAutomation(goingOnFrom(flow, { ...flow, enabled: on }))),
    undefined,
    { alert: 'Could not update' },
  );
  return (
    <Panel>
      <View style={styles.head}>
        <Tile icon={Workflow} background={newBg} color={newFg} />
        <View style={useWordRoom(110)}>
          <Heading text={name} style={styles.name} />
          <Text style={styles.about}>
            {FLOW_TRIGGER_LABELS[type]} · {countLabel(steps.length, 'step')}
          </Text>
        </View>
        <Text style={styles.state}>{enabled ? 'On' : 'Off'}</Text>
        <Toggle
          label={`Turn ${enabled ? 'off' : 'on'} ${name}`}
          value={enabled}
          disabled={toggle.running || (refusal !== null && !enabled)}
          onChange={toggle.run}
        />
      </View>
      {refusal && !enabled && <Note text={refusal} />}
      <FlowChain starts={FLOW_TRIGGER_LABELS[type]} audienceName={audienceName} steps={steps} />
      <CardButtons
        name={name}
        onEdit={() => navigation.navigate('AutomationEdit', { id })}
        onCopy={() => navigation.navigate('AutomationEdit', { id, duplicate: true })}
      />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', gap: spacing.sm },
  name: { ...typography.name, fontWeight: '800', color: c.text },
  about: { ...typography.note, lineHeight: 18, color: c.text2 },
  state: { ...typography.note, color: c.muted },
}));
