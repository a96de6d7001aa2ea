import Zap from 'lucide-react-native/icons/zap';

import { STATUS_CATEGORIES } from '@/shared/projects';

import { Choices } from './Choices';
import { WHEN_ICONS } from './icons';
import { StepCard } from './StepCard';
import { whenKey } from './sentences';
import type { RuleBuilding } from './useRuleBuilder';
import { categoryLabel, WHEN_BLUE, WHEN_CHIPS } from './vocabulary';

const keys = WHEN_CHIPS.map(({ key }) => key);
const chipOf = (key: string) => WHEN_CHIPS.find((chip) => chip.key === key);

/** What sets the rule off. */
export function WhenStep({ draft: { trigger }, change, adjust }: Pick<RuleBuilding, 'draft' | 'change' | 'adjust'>) {
  const toCategory = trigger.config?.toCategory ?? '';
  return (
    <StepCard title="WHEN" icon={Zap} color={WHEN_BLUE}>
      <Choices
        keys={keys}
        labelOf={(key) => chipOf(key)?.label ?? ''}
        iconOf={(key) => WHEN_ICONS[key]}
        isChosen={(key) => whenKey(trigger) === key}
        onPress={(key) => change({ trigger: chipOf(key)?.trigger })}
      />
      {trigger.type === 'item_status_changed' && (
        <Choices
          caption="Moved to"
          keys={['', ...STATUS_CATEGORIES]}
          labelOf={(category) => (category ? categoryLabel(category) : 'Any change')}
          isChosen={(category) => category === toCategory}
          onPress={(category) =>
            adjust({ trigger: { type: trigger.type, config: category ? { toCategory: category } : {} } })
          }
        />
      )}
    </StepCard>
  );
}
