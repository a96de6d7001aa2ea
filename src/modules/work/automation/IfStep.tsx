import Filter from 'lucide-react-native/icons/funnel';
import { useState } from 'react';
import { Text } from 'react-native';

import type { AutomationCondition } from '@/shared/automation';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Toggle } from '@/ui/forms/Toggle';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { InView } from '@/ui/page/InView';
import { TextLink } from '@/ui/TextLink';

import { ConditionFields } from './ConditionFields';
import { NEW_CONDITION, replaceAt } from './ruleDraft';
import { StepCard } from './StepCard';
import type { RuleBuilding } from './useRuleBuilder';
import { IF_AMBER } from './vocabulary';

/** Which items the rule is for, if not for all. */
export function IfStep({ draft: { conditions }, change, adjust }: Pick<RuleBuilding, 'draft' | 'change' | 'adjust'>) {
  const styles = useStyles();
  const hasMoved = useRowLeft(conditions?.length);
  const [added, setAdded] = useState<number>();
  const patchCondition = (place: number, condition?: AutomationCondition) =>
    adjust({ conditions: replaceAt(conditions ?? [], place, condition) });
  const extra = (
    <>
      <Text style={styles.optional}>optional</Text>
      <Toggle
        label="Add conditions"
        testID="automation-if"
        color={GOLD}
        value={conditions !== null}
        onChange={(on) => change({ conditions: on ? [NEW_CONDITION] : null })}
      />
    </>
  );
  return (
    <StepCard title="IF" icon={Filter} color={IF_AMBER} extra={extra}>
      {conditions === null && (
        <Text style={styles.text}>
          Runs on every matching event. Turn on to narrow it by type, priority, status or assignee.
        </Text>
      )}
      {conditions?.map((condition, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a condition is nothing but its place.
        <InView key={place} of={place === added ? 'added' : null}>
          <ConditionFields
            condition={condition}
            isFixed={hasMoved}
            onChange={(changed) => patchCondition(place, changed)}
          />
        </InView>
      ))}
      {conditions && (
        <TextLink
          title="+ Add condition"
          onPress={() => {
            adjust({ conditions: [...conditions, NEW_CONDITION] });
            setAdded(conditions.length);
          }}
        />
      )}
    </StepCard>
  );
}

const useStyles = paletteStyles((c) => ({
  optional: { ...typography.note, color: c.muted },
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
