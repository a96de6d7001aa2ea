/*
 * Holds the form that creates a macro from a name and a reply. Typed text lives in useForm, and
 * the save action sends it through form.save, announces the success and then awaits the parent's
 * onSaved. The same action supplies the button's busy title and the error text under the fields.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';

export function NewMacro({ onSaved }: { onSaved: () => unknown }) {
  const styles = useStyles();
  const form = useForm({ name: '', body: '' });
  const { values, change } = form;
  // Takes the whole form, not just its values, so it must be the same form object that is saved
  // below.
  useUnsaved(form);
  const save = useAction(async () => {
    // Trimming happens only here, on the way out, so spaces stay in the fields while a person
    // types. Tags, status and priority have no fields in this form and go out as an empty list and
    // nulls. The button checks the trimmed name only: a name of spaces keeps it off, but an empty
    // reply can be sent.
    await form.save((typed) =>
      apiClient.createSupportMacro(
        requestFrom(typed, ({ name, body }) => ({
          name: name.trim(),
          body: body.trim(),
          addTags: [],
          setStatus: null,
          setPriority: null,
        })),
      ),
    );
    sayAloud('Saved');
    // Comes after the request, so a failed create neither announces anything nor reloads the list.
    await onSaved();
  }, 'Create failed');
  return (
    <View style={styles.form}>
      <LabeledField
        label="Name"
        placeholder="For example: Replacement on the way"
        autoCapitalize="sentences"
        value={values.name}
        onChangeText={(name) => change({ name })}
      />
      <LabeledField
        label="Reply"
        placeholder="The reply agents insert"
        autoCapitalize="sentences"
        multiline
        style={styles.tall}
        value={values.body}
        onChangeText={(body) => change({ body })}
      />
      <Text style={styles.hint}>Agents insert it from the Macros button on a ticket.</Text>
      <ErrorLine text={save.error} />
      <GoldButton
        title={save.running ? 'Saving…' : 'Save macro'}
        disabled={save.running || values.name.trim() === ''}
        onPress={save.run}
      />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  form: { gap: spacing.md, paddingTop: spacing.lg, borderTopWidth: 1, borderTopColor: c.line },
  tall: { minHeight: 88 },
  hint: { ...typography.note, color: c.muted },
}));
