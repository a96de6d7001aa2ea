import { useRef } from 'react';
import { Text, type TextInput, View } from 'react-native';

import { goOnWriting } from '@/platform/keys/writing';
import { changeIn } from '@/shared/basics/lists';
import type { NoteChecklistItem } from '@/shared/notes';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { LabeledField } from '@/ui/forms/LabeledField';
import { Tappable } from '@/ui/Tappable';
import { TextLink } from '@/ui/TextLink';

import { Paragraph } from './kit';
import { entryLine } from './sections';

const LONGEST = 300;

type Entries = NoteChecklistItem[];
type Props = {
  entries: Entries;
  onChange: (change: (entries: Entries) => Entries) => void;
  /** The entry that is being typed. */
  text: string;
  setText: (text: string) => void;
};

export function Checklist({ entries, onChange, text, setText }: Props) {
  const styles = useStyles();
  const field = useRef<TextInput>(null);
  const flip = (id: string) => onChange((now) => changeIn(now, id, ({ done }) => ({ done: !done })));
  const add = () => {
    if (!text.trim() || text.trim().length > LONGEST) return;
    const entry = { text: text.trim(), done: false, workItemId: null, workKey: null, workStatus: null };
    onChange((now) => [...now, { ...entry, id: String(Date.now()) }]);
    setText('');
    goOnWriting(field.current);
  };
  return (
    <>
      <View>
        {entries.map((entry) => (
          <Tappable
            key={entry.id}
            label={entry.text}
            role="checkbox"
            description={[entry.workKey, entry.workStatus]}
            aria-checked={entry.done}
            onPress={() => flip(entry.id)}
            style={styles.entry}
          >
            <Text style={styles.text}>{entryLine(entry)}</Text>
          </Tappable>
        ))}
      </View>
      <LabeledField
        ref={field}
        label="Checklist item"
        autoCapitalize="sentences"
        maxLength={LONGEST}
        value={text}
        onChangeText={setText}
        onSubmitEditing={add}
        submitBehavior="submit"
      />
      <TextLink title="Add item" onPress={add} />
      <Paragraph>
        One task per checklist item is created on the web when you pick a project. Opening the note copies that task’s
        status.
      </Paragraph>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  entry: { justifyContent: 'center', minHeight: 44 },
  text: { ...typography.body, lineHeight: 22, color: c.text },
}));
