import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { CampaignNote } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { Kicker } from '@/ui/Kicker';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

type Props = { campaignId: string; typed: string; onType: (text: string) => void };

/** What colleagues say to each other about a campaign. */
export function Notes({ campaignId, typed, onType }: Props) {
  const notes = useLoaded(
    ['campaigns', 'notes', campaignId],
    () => apiClient.campaignComments(campaignId),
    'Could not load the notes',
  );
  const hasMoved = useRowLeft(notes.data?.length);
  const add = useAction(async () => {
    const body = typed.trim();
    if (!body) return;
    await apiClient.addCampaignComment(campaignId, body);
    sayAloud('Added');
    onType('');
    await notes.reload();
  }, 'Could not add the note');
  const remove = async (note: CampaignNote) => {
    await apiClient.deleteCampaignComment(campaignId, note.id, note);
    sayAloud('Note deleted');
    await notes.reload();
  };
  return (
    <>
      <Kicker text="Notes" />
      {notes.data?.map((note) => (
        <Note key={note.id} body={note.body} disabled={hasMoved} onDelete={() => remove(note)} />
      ))}
      <PlainField
        accessibilityLabel="Add a note"
        placeholder="Add a note"
        multiline
        autoCapitalize="sentences"
        value={typed}
        editable={!add.running}
        onChangeText={onType}
      />
      <ErrorLine text={add.error} loadError={notes.error} />
      <OutlineButton title="Add note" loading={add.running} onPress={add.run} />
    </>
  );
}

type NoteProps = { body: string; disabled: boolean; onDelete: () => Promise<unknown> };

function Note({ body, disabled, onDelete }: NoteProps) {
  const { text } = useCalPalette();
  const remove = useAction(onDelete, 'Could not delete the note');
  return (
    <Panel>
      <Text style={{ ...typography.text, lineHeight: 21, color: text }}>{body}</Text>
      <TextLink danger title="Delete note" description={[body]} disabled={disabled} onPress={remove.run} />
      <ErrorLine text={remove.error} />
    </Panel>
  );
}
