import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import { ACTION_CHIP_LABEL, type ActionType, type AutomationAction } from '@/shared/automation';
import { PRIORITIES } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import type { FieldProps } from '@/ui/forms/Field';
import { PlainField } from '@/ui/forms/PlainField';
import { IconButton } from '@/ui/IconButton';

import { Choices } from './Choices';
import { ACTION_SETTING, priorityLabel } from './vocabulary';

/** How the setting of an action is typed. A priority is chosen. */
const FIELDS: Record<Exclude<ActionType, 'set_priority'>, Partial<FieldProps>> = {
  set_status: { placeholder: 'Status key (e.g. done)' },
  assign: { placeholder: 'User id, reporter, or unassign' },
  add_comment: { placeholder: 'Comment text', autoCapitalize: 'sentences', multiline: true },
  notify: { placeholder: 'Notification message', autoCapitalize: 'sentences' },
  webhook: { placeholder: 'https://…', autoCorrect: false, keyboardType: 'url' },
};

type Props = {
  action: AutomationAction;
  /** Whether the action can't be removed for a moment. */
  isFixed: boolean;
  onChange: (action: AutomationAction) => void;
  onRemove: () => void;
};

export function ActionFields({ action, isFixed, onChange, onRemove }: Props) {
  const styles = useStyles();
  const { type, config = {} } = action;
  const label = ACTION_CHIP_LABEL[type];
  const [name, usual] = ACTION_SETTING[type];
  const set = (value: string) => onChange({ type, config: { ...config, [name]: value } });
  return (
    <View>
      <View style={styles.head}>
        <Text style={styles.caption}>{label}</Text>
        <IconButton icon={Trash2} label={`Remove ${label}`} disabled={isFixed} onPress={onRemove} />
      </View>
      {type === 'set_priority' ? (
        <Choices
          name={label}
          keys={PRIORITIES}
          labelOf={priorityLabel}
          isChosen={(priority) => priority === (config[name] || usual)}
          onPress={set}
        />
      ) : (
        <PlainField
          accessibilityLabel={label}
          style={type === 'add_comment' && styles.comment}
          value={config[name] ?? ''}
          onChangeText={set}
          {...FIELDS[type]}
        />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  caption: { ...typography.caption, flex: 1, color: c.text2 },
  comment: { minHeight: 72 },
}));
