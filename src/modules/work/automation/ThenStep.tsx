import Check from 'lucide-react-native/icons/check';

import { ACTION_CHIP_LABEL, ACTION_TYPES } from '@/shared/automation';
import { useRowLeft } from '@/ui/lists/useRowLeft';

import { ActionFields } from './ActionFields';
import { Choices } from './Choices';
import { ACTION_ICONS } from './icons';
import { replaceAt, toggleAction } from './ruleDraft';
import { StepCard } from './StepCard';
import type { RuleBuilding } from './useRuleBuilder';
import { THEN_GREEN } from './vocabulary';

/** What the rule does. */
export function ThenStep({ draft: { actions }, change, adjust }: Pick<RuleBuilding, 'draft' | 'change' | 'adjust'>) {
  const hasMoved = useRowLeft(actions.length);
  return (
    <StepCard title="THEN" icon={Check} color={THEN_GREEN}>
      <Choices
        keys={ACTION_TYPES}
        labelOf={(type) => ACTION_CHIP_LABEL[type]}
        iconOf={(type) => ACTION_ICONS[type]}
        isChosen={(type) => actions.some((action) => action.type === type)}
        onPress={(type) => change({ actions: toggleAction(actions, type) })}
      />
      {actions.map((action, place) => (
        <ActionFields
          // biome-ignore lint/suspicious/noArrayIndexKey: a rule may hold two equal actions.
          key={`${action.type} ${place}`}
          action={action}
          isFixed={hasMoved}
          onChange={(changed) => change({ actions: replaceAt(actions, place, changed) })}
          onRemove={() => adjust({ actions: replaceAt(actions, place) })}
        />
      ))}
    </StepCard>
  );
}
