import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { ofWish } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { type TypedText, withoutSent } from '@/ui/forms/useTypedText';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';

import { refresh } from '../board';
import { momentLabel } from '../format';
import { CrmField, CrmNote } from '../kit';
import { LoadFailure } from './LoadFailure';
import { useNotes } from './useHistory';

const LONGEST = 5000;

type Props = {
  dealId: string;
  busy: boolean;
  onAdd: (add: () => Promise<unknown>) => void;
  note: TypedText;
};

/** What was learned about a deal. */
export function NotesCard({ dealId, busy, onAdd, note: [text, setText, wish] }: Props) {
  const styles = useStyles();
  const notes = useNotes(dealId);
  const add = () =>
    onAdd(async () => {
      const added = await apiClient.crmCreateNote(ofWish(wish, { body: text.trim(), dealId }));
      sayAloud('Added');
      setText(withoutSent(text));
      notes.show((now = []) => [added, ...now]);
      refresh();
    });
  return (
    <Panel>
      <Heading text="Notes" />
      <CrmField label="What did you learn?" multiline maxLength={LONGEST} value={text} onChangeText={setText} />
      <CrmNote text={`${text.length}/${LONGEST}`} />
      <QuietButton title="Add note" disabled={busy || !text.trim() || text.trim().length > LONGEST} onPress={add} />
      <LoadFailure loaded={notes} />
      {notes.data?.map(({ id, body, authorName, createdAt }) => (
        <View key={id}>
          <Text style={styles.body}>{body}</Text>
          <CrmNote text={`${authorName} · ${momentLabel(createdAt)}`} />
        </View>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  body: { ...typography.text, lineHeight: 21, color: c.text },
}));
