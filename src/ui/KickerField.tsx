import type { FieldProps } from '@/ui/Field';
import { Kicker } from '@/ui/Kicker';
import { PlainField } from '@/ui/PlainField';

type Props = Omit<FieldProps, 'accessibilityLabel'> & { label: string };

/** A text field of the editor under its label. */
export const EditorField = ({ label, ...field }: Props) => (
  <>
    <Kicker text={label} />
    <PlainField accessibilityLabel={label} autoCapitalize="sentences" {...field} />
  </>
);
