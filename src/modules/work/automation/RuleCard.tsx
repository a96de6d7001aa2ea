import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { havingSeen } from '@/api/goesOnFrom';
import type { AutomationRule } from '@/shared/automation';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { Toggle } from '@/ui/forms/Toggle';
import { useControlId } from '@/ui/forms/useControlId';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { useWordRoom } from '@/ui/useWordRoom';

import { describeRule } from './sentences';

type Props = {
  rule: AutomationRule;
  /** Whether the rule is in the builder below the list. */
  isEdited: boolean;
  /** Shows the rule as it is from now on. */
  onShow: (rule: AutomationRule) => void;
  onReload: () => Promise<unknown>;
  onEdit: () => void;
  onDeleted: () => void;
};

export function RuleCard({ rule, isEdited, onShow, onReload, onEdit, onDeleted }: Props) {
  const styles = useStyles();
  const { id, name, enabled } = rule;

  const toggleEnabled = useAction(
    async (on: boolean) => {
      onShow({ ...rule, enabled: on });
      try {
        onShow(await apiClient.updateAutomationRule(id, havingSeen(rule, { enabled: on })));
      } catch (failure) {
        onShow(rule);
        void onReload();
        throw failure;
      }
    },
    'The rule was not changed.',
    { alert: 'Could not update' },
  );
  const confirmDelete = useAction(
    async () => {
      const question = { title: 'Delete rule', message: `Delete the rule “${name}”?`, action: 'Delete' };
      if (!(await confirm(question))) return;
      // After a failure, a colleague may have deleted the rule.
      await apiClient.deleteAutomationRule(rule.id, rule).then(onDeleted).finally(onReload);
    },
    'The rule is still there.',
    { alert: 'Could not delete' },
  );

  return (
    <View testID={useControlId(`automation-rule-${id}`)} style={[styles.card, isEdited && styles.edited]}>
      <View style={styles.head}>
        <Text style={[styles.name, useWordRoom()]}>{name}</Text>
        <Toggle
          label={`${enabled ? 'Disable' : 'Enable'} ${name}`}
          value={enabled}
          disabled={toggleEnabled.running}
          onChange={toggleEnabled.run}
        />
        <IconButton icon={Pencil} label={`Edit ${name}`} onPress={onEdit} />
        <IconButton
          icon={Trash2}
          label={`Delete ${name}`}
          disabled={confirmDelete.running}
          onPress={confirmDelete.run}
        />
      </View>
      <Text style={styles.sentence}>{describeRule(rule)}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  edited: { borderColor: c.accent },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end' },
  name: { ...typography.name, paddingRight: spacing.sm, fontWeight: '700', color: c.text },
  sentence: { ...typography.note, lineHeight: 18, color: c.text2 },
}));
