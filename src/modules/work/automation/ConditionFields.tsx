import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';

import { type AutomationCondition, CONDITION_FIELDS, CONDITION_OPS, CONDITION_WORDS } from '@/shared/automation';
import { spacing } from '@/theme/tokens';
import { PlainField } from '@/ui/forms/PlainField';
import { IconButton } from '@/ui/IconButton';

import { Choices } from './Choices';

type Props = {
  condition: AutomationCondition;
  /** Whether the condition can't be removed for a moment. */
  isFixed: boolean;
  /** Changes the condition, or removes it when none is given. */
  onChange: (condition?: AutomationCondition) => void;
};

export const ConditionFields = ({ condition, isFixed, onChange }: Props) => (
  <View style={{ gap: spacing.sm, paddingBottom: spacing.lg }}>
    <Choices
      name="What is compared"
      keys={CONDITION_FIELDS}
      labelOf={(key) => CONDITION_WORDS[key]}
      isChosen={(field) => field === condition.field}
      onPress={(field) => onChange({ ...condition, field })}
    />
    <Choices
      name="How it is compared"
      keys={CONDITION_OPS}
      labelOf={(key) => CONDITION_WORDS[key]}
      isChosen={(op) => op === condition.op}
      onPress={(op) => onChange({ ...condition, op })}
    />
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: spacing.sm }}>
      <View style={{ flex: 1 }}>
        <PlainField
          accessibilityLabel="Value"
          placeholder="Value"
          value={condition.value}
          onChangeText={(value) => onChange({ ...condition, value })}
        />
      </View>
      <IconButton
        icon={Trash2}
        label="Remove condition"
        of={`${CONDITION_WORDS[condition.field]} ${condition.value}`}
        disabled={isFixed}
        onPress={() => onChange()}
      />
    </View>
  </View>
);
