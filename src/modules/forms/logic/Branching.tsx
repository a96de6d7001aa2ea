/*
 * Lists the branching rules and lets them be added, changed and removed. The rules live in the
 * shared logic values, not here, and each block reports its edits through the functions of that
 * object. The rule added last is the only one whose id goes to InView.
 */
import type { FormField } from '@/shared/forms';
import { Heading } from '@/ui/Heading';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { Panel } from '@/ui/Panel';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';

import { newRule } from '../draft';
import { Muted } from '../kit';
import { RuleBlock } from './RuleBlock';
import type { Logic } from './useLogic';

/**
 * At 40 rules the add button is disabled.
 */
const MOST_RULES = 40;

/** Which questions show, and when. */
export function Branching({ fields, logic }: { fields: FormField[]; logic: Logic }) {
  const rules = logic.values.logic;
  // Fed with the number of rules, and used to hold back the remove buttons.
  const hasMoved = useRowLeft(rules.length);
  // Handed to the blocks as they are, since wrapping them in new functions would defeat the
  // memoised RuleBlock.
  const { added, addRule, changeRule, removeRule } = logic;
  return (
    <Panel>
      <Heading text="Branching" />
      <Muted text="A field with no rule is always shown. A rule shows another field when the answer equals the value. Require and jump are not available." />
      {rules.length === 0 && <Muted text="No rules yet." />}
      {rules.map((rule) => (
        <InView key={rule.id} of={rule.id === added ? added : null}>
          <RuleBlock rule={rule} disabled={hasMoved} fields={fields} onChange={changeRule} onRemove={removeRule} />
        </InView>
      ))}
      <QuietButton
        title="Add rule"
        disabled={fields.length === 0 || rules.length >= MOST_RULES}
        onPress={() => addRule(newRule(fields))}
      />
    </Panel>
  );
}
