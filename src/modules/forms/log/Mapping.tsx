/*
 * Lists, for each action of a draft, which question feeds each role of the record. The questions
 * are gathered once and passed to every action, which looks up its mapped ids among them. It only
 * displays the mapping and changes nothing.
 */
import { Text, View } from 'react-native';

import { actionLabel, type FormAction, type FormField, type FormSchema, fieldsOf } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { ROLES } from '../draft';
import { Muted } from '../kit';

/** Which answers go into the records that a form creates. */
export function Mapping({ draft }: { draft: FormSchema }) {
  const fields = fieldsOf(draft);
  return (
    <Panel>
      <Heading text="Field → record mapping" />
      {draft.actions.map((action) => (
        <ActionMapping key={action.id} action={action} fields={fields} />
      ))}
    </Panel>
  );
}

/**
 * Each role comes with the key of the action that holds a question's id. An action that is
 * switched off is still listed, marked "off", and only a work task has a line about its project.
 */
function ActionMapping({ action, fields }: { action: FormAction; fields: FormField[] }) {
  const styles = useStyles();
  const { kind, enabled, projectId } = action;
  return (
    <View style={styles.block}>
      <Text style={styles.name}>{actionLabel(kind) + (enabled ? '' : ' · off')}</Text>
      {ROLES.map(([role, key]) => (
        <MapLine key={key} role={role} field={fields.find(({ id }) => id === action[key])} />
      ))}
      {kind === 'work_task' && <Muted text={`Project ${projectId ? 'chosen' : 'not chosen'}`} />}
    </View>
  );
}

/**
 * An id that is null or matches no question leaves field undefined, and both cases read "Not
 * mapped".
 */
const MapLine = ({ role, field }: { role: string; field?: FormField }) => (
  <Muted text={`${role} · ${field?.label ?? 'Not mapped'}`} />
);

const useStyles = paletteStyles((c) => ({
  block: { gap: 2, paddingTop: spacing.sm },
  name: { ...typography.name, color: c.text },
}));
