import { Text } from 'react-native';

import type { Note } from '@/shared/notes';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

import { Paragraph } from './kit';
import { entryLine, linkLine } from './sections';

/** A note of a colleague, to be read. */
export function NoteText({ note: { title, body, checklist, links, notebookName, ownerName } }: { note: Note }) {
  const { text } = useCalPalette();
  const lines = [body, ...checklist.map(entryLine)].filter(Boolean);
  return (
    <>
      <Paragraph>{`${notebookName} · ${ownerName}`}</Paragraph>
      <Heading text={title || 'Untitled note'} />
      <Text selectable style={{ ...typography.body, lineHeight: 24, color: text }}>
        {lines.join('\n')}
      </Text>
      {links.map((link) => (
        <Paragraph key={`${link.kind} ${link.id}`}>{linkLine(link)}</Paragraph>
      ))}
      <Paragraph>You can read this note, but not change it.</Paragraph>
    </>
  );
}
