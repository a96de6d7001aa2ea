/*
 * Offers the questions as chips and reports the id of the pressed one, or null for "None".
 */
import type { FormField } from '@/shared/forms';

import { Choices, FormsChip } from '../kit';

type Props = {
  label: string;
  fields: FormField[];
  value: string | null;
  onChange: (id: string | null) => void;
  /** Whether one of the questions has to be chosen. */
  always?: boolean;
};

/** Chooses a question of the form. */
export function FieldPick({ label, fields, value, onChange, always = false }: Props) {
  const options = [...(always ? [] : [{ id: null, label: 'None' }]), ...fields];
  // An empty value counts as null and selects "None". If always is set, or the id is unknown, the
  // index can be -1: no chip is selected then, and Math.max makes the first one the stop.
  const chosen = options.findIndex(({ id }) => id === (value || null));
  return (
    <Choices label={label}>
      {options.map(({ id, label: name }, index) => (
        <FormsChip
          key={id}
          label={name}
          selected={index === chosen}
          isStop={index === Math.max(0, chosen)}
          onPress={() => onChange(id)}
        />
      ))}
    </Choices>
  );
}
