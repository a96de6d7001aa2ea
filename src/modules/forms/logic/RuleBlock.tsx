/*
 * Edits one branching rule: the question it watches, the answer it compares with, and the question
 * it then shows. A sentence at the top spells the rule out, and a note appears when whyNever finds
 * a reason. The rule stays with the parent, which receives each edit as a partial change with the
 * rule's id.
 */
import { memo } from 'react';
import { Text, View } from 'react-native';

import type { FormField, FormRule } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { QuietButton } from '@/ui/QuietButton';

import { FormsField, Muted, OutcomeBadge } from '../kit';
import { whyNever } from '../missingIn';
import { FieldPick } from './FieldPick';

type Props = {
  rule: FormRule;
  fields: FormField[];
  /** Whether the rule can't be changed for now. */
  disabled: boolean;
  onChange: (id: string, changes: Partial<FormRule>) => void;
  onRemove: (id: string) => void;
};

/**
 * A rule can name a question that is no longer in the list, and the fallback keeps the sentence
 * readable.
 */
const labelOf = (fields: FormField[], id: string) => fields.find((field) => field.id === id)?.label ?? 'a field';

// The rule is memoised: forty rules over a hundred questions are eight thousand chips, and a letter typed into one
// concerns no other.
export const RuleBlock = memo(function RuleBlock({ rule, fields, disabled, onChange, onRemove }: Props) {
  const styles = useStyles();
  const { id, fieldId, equals, showFieldId } = rule;
  // Without an answer yet the sentence ends in "…", as in If “City” = …. It also tells the remove
  // buttons of several rules apart.
  const condition = `If “${labelOf(fields, fieldId)}” = ${equals || '…'}`;
  const never = whyNever(rule, fields);
  // FieldPick may report null by its type, but both ids of a rule are strings, so the two pickers
  // below check for a value before they call this.
  const change = (changes: Partial<FormRule>) => onChange(id, changes);
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Text style={styles.title}>{condition}</Text>
        <OutcomeBadge label="Show" />
      </View>
      <Muted text={`show ${labelOf(fields, showFieldId)}`} />
      <FieldPick always label="When" fields={fields} value={fieldId} onChange={(to) => to && change({ fieldId: to })} />
      <FormsField label="Equals" value={equals} onChangeText={(text) => change({ equals: text })} />
      {never && <Muted text={never} />}
      <FieldPick
        always
        label="Show"
        fields={fields}
        value={showFieldId}
        onChange={(to) => to && change({ showFieldId: to })}
      />
      <QuietButton title="Remove rule" of={condition} disabled={disabled} onPress={() => onRemove(id)} />
    </View>
  );
});

const useStyles = paletteStyles((c) => ({
  block: { gap: spacing.md, paddingTop: spacing.lg, borderTopWidth: 1, borderTopColor: c.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...typography.name, flex: 1, color: c.text },
}));
