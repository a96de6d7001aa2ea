import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { Note } from '@/shared/notes';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { useLoaded } from '@/ui/loading/useLoaded';
import { SideBySide } from '@/ui/SideBySide';

import { DarkButton, Paragraph } from './kit';

type Props = { note: Note; running: boolean; onPromote: (spaceId: string) => void };

export function WikiDraft({ note: { promotedPageId, promotedTitle }, running, onPromote }: Props) {
  const { text } = useCalPalette();
  const [chosen, setChosen] = useState('');
  const spaces = useLoaded(['notes', 'wiki spaces'], apiClient.notesWikiSpaces, 'Could not open this note.');
  return (
    <>
      <Heading text="Wiki draft" style={{ ...typography.name, fontWeight: '700', color: text }} />
      {promotedPageId ? (
        <Paragraph>Already promoted as {promotedTitle || 'a wiki draft'}.</Paragraph>
      ) : (
        <>
          <SideBySide label="Space">
            {spaces.data?.map(({ id, name }) => (
              <Chip key={id} framed label={name} selected={chosen === id} onPress={() => setChosen(id)} />
            ))}
          </SideBySide>
          {spaces.data?.length === 0 && <Paragraph>Create a space in Wiki first.</Paragraph>}
          <ErrorLine text={spaces.error} />
          <DarkButton
            title="Promote to a wiki draft"
            disabled={!chosen}
            loading={running}
            onPress={() => onPromote(chosen)}
          />
        </>
      )}
      <Paragraph>Promote copies the text into a Wiki draft. It does not publish the page or delete the note.</Paragraph>
    </>
  );
}
