/*
 * Draws one response of the log as a panel: a heading, a line of facts, and a row for each action
 * run. The outcome of a run is worked out twice from the same status, as words by outcome and as a
 * colour by OutcomeBadge, so the two have to agree.
 */
import { Text, View } from 'react-native';

import { actionLabel, type FormActionRun, type FormResponse } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Panel } from '@/ui/Panel';

import { firstAnswer, formWhen } from '../format';
import { Muted, OutcomeBadge } from '../kit';

/** A response, and what it has created. */
export function LogRow({ response }: { response: FormResponse }) {
  const styles = useStyles();
  // A response without a first answer is headed by the form's name. In the line of facts test is
  // false for ordinary responses, and the filter drops it so that no stray separator appears.
  const { formName, test, submittedAt, actions } = response;
  return (
    <Panel>
      <Text numberOfLines={3} style={styles.name}>
        {firstAnswer(response) ?? formName}
      </Text>
      <Muted text={[formName, test && 'test', formWhen(submittedAt)].filter(Boolean).join(' · ')} />
      {actions.map((run, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: what has happened keeps its place.
        <Run key={index} run={run} />
      ))}
    </Panel>
  );
}

/**
 * A failed run shows its error, or "Failed" when that is empty. A status that is not in the table
 * gives "Skipped", which matches the badge's amber default.
 */
const outcome = ({ status, error }: FormActionRun) =>
  ({ created: 'Done', failed: error || 'Failed' })[status as string] ?? 'Skipped';

/**
 * A created run can carry an error text as well, which gets its own line because its badge says
 * "Done". A failed run has the text in the badge already.
 */
function Run({ run }: { run: FormActionRun }) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.run}>
        <Text style={styles.record}>{[actionLabel(run.kind), run.ref].filter(Boolean).join(' · ')}</Text>
        <View style={styles.badge}>
          <OutcomeBadge status={run.status} label={outcome(run)} />
        </View>
      </View>
      {run.status === 'created' && run.error !== '' && <Muted text={run.error} />}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { ...typography.name, fontWeight: '700', color: c.text },
  run: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.md },
  record: { ...typography.detail, flexGrow: 1, flexShrink: 1, color: c.text },
  badge: { flexShrink: 1 },
}));
