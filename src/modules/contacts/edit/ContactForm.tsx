import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { KeyboardAvoidingView, Text, type TextInputProps } from 'react-native';

import { changesFrom, requestFrom } from '@/api/goesOnFrom';
import type { Contact } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { ScrollArea } from '@/ui/page/ScrollArea';

import { useContactsStore } from '../contacts.store';
import type { ContactsRoutes } from '../routes';
import { type Draft, draftOf, requestOf } from './draft';

type FormField = TextInputProps & { name: keyof Draft; label: string };

const FIELDS: FormField[] = [
  { name: 'firstName', label: 'First name', placeholder: 'First' },
  { name: 'lastName', label: 'Last name', placeholder: 'Last' },
  {
    name: 'email',
    label: 'Email',
    placeholder: 'ada@company.com',
    keyboardType: 'email-address',
    autoCapitalize: 'none',
  },
  { name: 'phone', label: 'Phone', placeholder: '+1…', keyboardType: 'phone-pad' },
  { name: 'company', label: 'Company', placeholder: 'Company' },
  { name: 'jobTitle', label: 'Job title', placeholder: 'Title' },
  { name: 'notes', label: 'Notes', placeholder: 'Notes', multiline: true },
];

/** Makes a contact, or changes the given one. */
export function ContactForm({ contact }: { contact?: Contact }) {
  const styles = useStyles();
  const navigation = useNavigation<NativeStackNavigationProp<ContactsRoutes>>();
  const create = useContactsStore((s) => s.create);
  const update = useContactsStore((s) => s.update);
  const form = useForm(draftOf(contact), contact?.id);
  const { values: draft, change } = form;

  const leave = useUnsaved(form);
  const onSave = useAction(
    () =>
      form.save(async (values) => {
        const write = (typed: Draft) => requestOf(typed, contact);
        const request = requestFrom(values, write);
        if (!request.firstName && !request.lastName && request.emails.length === 0)
          throw new Error('Provide a name or email.');
        const { id } = await (contact ? update(contact.id, changesFrom(values, write)) : create(request));
        leave(contact ? undefined : () => navigation.replace('ContactDetail', { id }));
      }),
    'Save failed.',
  );

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.frame}>
      <ScrollArea contentContainerStyle={styles.form}>
        <Text style={styles.hint}>Your whole team sees this contact and its notes.</Text>
        {FIELDS.map(({ name, ...field }) => (
          <LabeledField
            key={name}
            autoCapitalize="words"
            autoComplete="off"
            autoCorrect={false}
            autoFocus={!contact && name === 'firstName'}
            style={field.multiline && styles.tall}
            value={draft[name]}
            onChangeText={(text) => change({ [name]: text })}
            {...field}
          />
        ))}
        <ErrorLine text={onSave.error} />
        <AccentButton title={contact ? 'Save' : 'Create'} loading={onSave.running} onPress={onSave.run} />
        <Text style={styles.hint}>Adding a contact never sends them an email.</Text>
      </ScrollArea>
    </KeyboardAvoidingView>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: { flex: 1 },
  form: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl },
  tall: { minHeight: 96 },
  hint: { ...typography.note, textAlign: 'center', color: c.muted },
}));
