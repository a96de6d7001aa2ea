import { Text } from 'react-native';

import { actionLabel, type FormResponse } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { firstAnswer, formWhen } from '../format';
import { Muted, OutcomeBadge } from '../kit';

/** What somebody has answered first, and what came of it. */
export function ResponseCard({ response }: { response: FormResponse }) {
  const styles = useStyles();
  const { status, test, submittedAt, actions } = response;
  const created = actions.find((run) => run.status === 'created');
  const failed = actions.find((run) => run.status === 'failed');
  return (
    <Panel>
      <Text numberOfLines={3} style={styles.name}>
        {firstAnswer(response) ?? (status === 'spam' ? 'Spam' : 'No answer stored')}
      </Text>
      <Muted text={formWhen(submittedAt)} />
      <SideBySide>
        {test && <OutcomeBadge label="Test" />}
        {status === 'spam' && <OutcomeBadge label="Spam" />}
        {status === 'draft' && <OutcomeBadge label="Draft" />}
        {created && <OutcomeBadge status="created" label={`${actionLabel(created.kind)} created`} />}
        {failed && <OutcomeBadge status="failed" label={failed.error || 'Failed'} />}
      </SideBySide>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { ...typography.name, fontWeight: '700', color: c.text },
}));
