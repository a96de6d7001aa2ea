import type { FormField } from '@/shared/forms';

import { Choices, FormsChip } from '../kit';

type Props = {
  label: string;
  fields: FormField[];
  value: string | null;
  onChange: (id: string | null) => void;
  /** One of them must be chosen. */
  always?: boolean;
};

/** Chooses a question of the form. */
export const FieldPick = ({ label, fields, value, onChange, always = false }: Props) => (
  <Choices label={label}>
    {!always && <FormsChip label="None" selected={!value} onPress={() => onChange(null)} />}
    {fields.map(({ id, label: name }) => (
      <FormsChip key={id} label={name} selected={id === value} onPress={() => onChange(id)} />
    ))}
  </Choices>
);
