import { Text, View } from 'react-native';

import type { Contact } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

import type { useNotes } from './useNotes';

type Props = { contact: Contact; isEditable: boolean } & ReturnType<typeof useNotes>;

/** What the team knows about a contact, changed in its place. */
export function NotesPanel({ contact, isEditable, isEditing, form, onEdit, onSaveNotes }: Props) {
  const styles = useStyles();
  const notes = contact.notes?.trim();
  return (
    <Panel>
      <View style={styles.head}>
        <Kicker text="Notes" />
        {isEditable && !isEditing && <TextLink inline title="Edit" label="Edit notes" onPress={onEdit} />}
        {isEditing && (
          <TextLink
            inline
            title={onSaveNotes.running ? 'Saving…' : 'Save'}
            disabled={onSaveNotes.running}
            testID="contacts-notes-save"
            onPress={onSaveNotes.run}
          />
        )}
      </View>
      {isEditing ? (
        <PlainField
          autoFocus
          multiline
          accessibilityLabel="Notes"
          placeholder="Notes for your team"
          autoCapitalize="sentences"
          value={form.values.notes}
          onChangeText={(typed) => form.change({ notes: typed })}
          style={styles.input}
        />
      ) : (
        <Text style={notes ? styles.notes : styles.none}>{notes || 'No notes yet.'}</Text>
      )}
      <ErrorLine text={onSaveNotes.error} />
      <Text style={styles.hint}>Only your team sees notes.</Text>
      {!isEditable && <Text style={styles.hint}>Organization contacts are updated from the directory.</Text>}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  notes: { ...typography.body, lineHeight: 23, color: c.text },
  none: { ...typography.body, color: c.muted },
  input: { minHeight: 120, lineHeight: 23 },
  hint: { ...typography.note, color: c.muted },
}));
