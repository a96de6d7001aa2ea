import { apiClient } from '@/api/client';
import type { Notebook } from '@/shared/notes';
import { useAction } from '@/ui/loading/useAction';
import { TextLink } from '@/ui/TextLink';

import { NotesPage, Paragraph, Row, SaveNote } from './kit';
import { useOverview } from './useOverview';

const ABOUT =
  'Private notebooks are visible to the owner. Company notebooks are visible to people in this company. There are no guest links. Deleting the owner’s account removes their private notes. Company notebooks go to a colleague, with the notes in them.';

export function Sharing() {
  const overview = useOverview('Could not load sharing.');
  const change = useAction(async ({ id, shared }: Notebook) => {
    await apiClient.updateNotebook(id, { shared: !shared });
    await overview.reload();
  }, 'Could not change sharing.');
  return (
    <NotesPage page="Share" loaded={overview} error={change.error}>
      <SaveNote />
      <Paragraph>{ABOUT}</Paragraph>
      {overview.data?.notebooks.map((notebook) => {
        const { id, name, shared, ownerName, readOnly = false } = notebook;
        const text = shared ? 'Make private' : 'Share with the company';
        return (
          <Row key={id} title={name} detail={`${ownerName} · ${shared ? 'Company' : 'Private'}`}>
            {!readOnly && (
              <TextLink
                title={text}
                label={`${name}: ${text}`}
                disabled={change.running}
                onPress={() => change.run(notebook)}
              />
            )}
          </Row>
        );
      })}
    </NotesPage>
  );
}
