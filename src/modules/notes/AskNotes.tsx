import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { NotesAnswer } from '@/shared/notes';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useAction } from '@/ui/loading/useAction';

import { DarkButton, NotesPage, Paragraph, Row, SaveNote } from './kit';

/** What was asked, and what the notes say to it. */
export type Asked = { words: string; found?: NotesAnswer };

type Props = { onOpen: (id: string) => void; asked: Asked; onAsked: (change: Partial<Asked>) => void };

export function AskNotes({ onOpen, asked: { words, found }, onAsked }: Props) {
  const { text } = useCalPalette();
  const search = useAction(async () => {
    const answer = await apiClient.notesAsk(words);
    onAsked({ found: answer });
    sayAloud(`${answer.answer} ${answer.note}`);
  }, 'Could not search notes.');
  return (
    <NotesPage page="Ask my notes" error={search.error}>
      <SaveNote />
      <LabeledField
        label="Words to find"
        maxLength={300}
        returnKeyType="search"
        value={words}
        onChangeText={(typed) => onAsked({ words: typed })}
        onSubmitEditing={search.run}
      />
      <DarkButton title="Search" loading={search.running} onPress={search.run} />
      {found?.answer && <Text style={{ ...typography.body, lineHeight: 24, color: text }}>{found.answer}</Text>}
      {found?.note && <Paragraph>{found.note}</Paragraph>}
      {found?.citations.map(({ id, title }) => (
        <Row key={id} title={title} onPress={() => onOpen(id)} />
      ))}
    </NotesPage>
  );
}
