import { useState } from 'react';

import { isSame } from '@/shared/basics/isSame';
import { choiceType, FIELD_LABEL, type FormField } from '@/shared/forms';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';

import { changeType, optionsFrom } from '../draft';
import { FIELD_TYPES } from '../format';
import { Choices, FormsChip, FormsField } from '../kit';

type Change = (changes: Partial<FormField>) => void;
type Props = { field: FormField; onChange: Change; onRemove: () => void };

export function FieldEditor({ field, onChange, onRemove }: Props) {
  const { label, help, type, required } = field;
  return (
    <Panel>
      <Heading text={`Field · ${label}`} />
      <FormsField label="Label" value={label} onChangeText={(text) => onChange({ label: text })} />
      <FormsField label="Help text" value={help} onChangeText={(text) => onChange({ help: text })} />
      <Choices label="Type">
        {FIELD_TYPES.map((one) => (
          <FormsChip
            key={one}
            label={FIELD_LABEL[one]}
            selected={one === type}
            isStop={one === type}
            onPress={() => onChange(changeType(field, one))}
          />
        ))}
      </Choices>
      {choiceType(type) && <Options field={field} onChange={onChange} />}
      <SwitchRow
        title="Required"
        hint="Required only when this field is shown."
        value={required}
        onChange={(on) => onChange({ required: on })}
      />
      <QuietButton title="Remove field" onPress={onRemove} />
    </Panel>
  );
}

/**
 * The options of a question. Their text stays as it is typed, as long as it says the same: a list without blanks and
 * empty lines would take every new line away again.
 */
function Options({ field: { options }, onChange }: { field: FormField; onChange: Change }) {
  const [typed, setTyped] = useState('');
  const text = isSame(optionsFrom(typed), options) ? typed : options.join('\n');
  const type = (next: string) => {
    setTyped(next);
    onChange({ options: optionsFrom(next) });
  };
  return <FormsField label="Options, one per line" multiline value={text} onChangeText={type} />;
}
