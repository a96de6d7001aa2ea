import { Field, type FieldProps } from '@/ui/forms/Field';

/** The title of an open file, written as it stands there. */
export const FileTitle = ({ style, ...field }: Omit<FieldProps, 'accessibilityLabel'>) => (
  <Field accessibilityLabel="Title" autoCapitalize="sentences" maxLength={200} style={[BARE, style]} {...field} />
);

const BARE = { minHeight: 44, padding: 0, borderWidth: 0, backgroundColor: 'transparent' } as const;
