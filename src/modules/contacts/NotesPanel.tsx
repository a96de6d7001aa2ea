/*
 * Shows a contact's notes either as text or as a field, and the draft alone decides which: null
 * means reading, and any string, even an empty one, means editing. The link in the head starts a
 * draft or saves it. The draft, its setter and the save action are passed in from useNotes, so
 * this panel holds no state of its own.
 */
import { Text, View } from 'react-native';

import type { Contact } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { ErrorLine } from '@/ui/ErrorLine';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { PlainField } from '@/ui/PlainField';

import { TextLink } from './TextLink';
import type { useNotes } from './useNotes';

/**
 * Takes all that useNotes returns, so a caller can spread the hook's result here as it is.
 */
type Props = { contact: Contact; isEditable: boolean } & ReturnType<typeof useNotes>;

/** What the team knows about a contact, changed in its place. */
export function NotesPanel({ contact, isEditable, draft, setDraft, save }: Props) {
  const styles = useStyles();
  // Trimmed for reading only, so notes made of blanks count as none and show 'No notes yet.' Edit
  // starts from the untrimmed text, and from an empty string when there are no notes, since null
  // would keep the panel in reading.
  const notes = contact.notes?.trim();
  return (
    <Panel>
      <View style={styles.head}>
        <Kicker text="Notes" />
        {!isEditable ? null : draft === null ? (
          <TextLink text="Edit" label="Edit notes" onPress={() => setDraft(contact.notes ?? '')} />
        ) : (
          <TextLink
            text={save.running ? 'Saving…' : 'Save'}
            disabled={save.running}
            testID="contacts-notes-save"
            onPress={save.run}
          />
        )}
      </View>
      {draft === null ? (
        <Text style={notes ? styles.notes : styles.none}>{notes || 'No notes yet.'}</Text>
      ) : (
        <PlainField
          autoFocus
          multiline
          accessibilityLabel="Notes"
          placeholder="Notes for your team"
          autoCapitalize="sentences"
          value={draft}
          onChangeText={setDraft}
          style={styles.input}
        />
      )}
      <ErrorLine text={save.error} />
      <Text style={styles.hint}>Only your team sees notes.</Text>
      {!isEditable && <Text style={styles.hint}>Organization contacts are updated from the directory.</Text>}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  notes: { fontSize: 16, lineHeight: 23, color: c.text },
  none: { fontSize: 16, color: c.muted },
  input: { minHeight: 120, lineHeight: 23, textAlignVertical: 'top' },
  hint: { fontSize: 13, color: c.muted },
}));
