import { View } from 'react-native';

import type { FormField } from '@/shared/forms';
import { spacing } from '@/theme/tokens';

import { FormsChip, Muted, Row } from '../kit';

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
  <View role="group" aria-label={label} style={{ gap: spacing.xs }}>
    <Muted text={label} />
    <Row>
      {!always && <FormsChip label="None" selected={!value} onPress={() => onChange(null)} />}
      {fields.map(({ id, label: name }) => (
        <FormsChip key={id} label={name} selected={id === value} onPress={() => onChange(id)} />
      ))}
    </Row>
  </View>
);
