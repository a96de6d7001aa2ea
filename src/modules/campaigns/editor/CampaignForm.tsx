import { useNavigation } from '@react-navigation/native';
import Check from 'lucide-react-native/icons/check';
import { Text } from 'react-native';

import { useRefusal } from '@/session/useRefusal';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { useTypedText } from '@/ui/forms/useTypedText';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { together } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { InView } from '@/ui/page/InView';
import { SideBySide } from '@/ui/SideBySide';

import { AudienceChips } from '../AudienceChips';
import { statusLabel } from '../format';
import { DeleteLink, Field, Note } from '../kit';
import type { CampaignsNavigation } from '../routes';
import { MessageField } from './MessageField';
import { Notes } from './Notes';
import { Preview } from './Preview';
import { type Opened, useCampaign } from './useCampaign';

export function CampaignForm({ campaign, isCopy, audiences }: Opened) {
  const { muted } = useCalPalette();
  const navigation = useNavigation<CampaignsNavigation>();
  const [note, setNote] = useTypedText(`note on ${campaign?.id}`);
  const work = useCampaign({ campaign, isCopy, audiences }, note);
  const { status, issues, previewed, editor, save, preview, approve, test, send, remove } = work;
  const { id, values, change } = editor;
  const isBusy = editor.isSaving || save.running || preview.running;
  const refusal = useRefusal('mail.outside');
  const isNamed = values.name.trim() !== '' && values.subject.trim() !== '';
  const copiedId = id ?? campaign?.id;

  return (
    <>
      <Text style={{ ...typography.detail, fontWeight: '700', color: muted }}>{statusLabel(status)}</Text>
      <Field label="Name" testID="campaign-name" value={values.name} onChangeText={(name) => change({ name })} />
      <Field
        label="Subject"
        testID="campaign-subject"
        value={values.subject}
        onChangeText={(subject) => change({ subject })}
      />
      <Field
        label="From address"
        hint="Local part only. news is the Campaigns default."
        autoCapitalize="none"
        value={values.fromLocal}
        onChangeText={(fromLocal) => change({ fromLocal })}
      />
      <Kicker text="Audience" />
      <AudienceChips
        withNone
        withSize
        audiences={audiences}
        chosenId={values.audienceId}
        onChoose={(audienceId) => change({ audienceId })}
      />
      {audiences.length === 0 && <Note text="Create an audience first if this send needs a list." />}
      <MessageField html={values.html} onChange={(html) => change({ html })} />
      {issues.length > 0 && <Note text={issues.join('\n')} />}
      <ErrorLine text={together(save, preview, approve, remove).error} />
      <GoldButton
        icon={Check}
        title={isBusy ? 'Saving…' : 'Save draft'}
        testID="campaign-save"
        disabled={isBusy || !isNamed}
        onPress={save.run}
      />
      <SideBySide>
        <OutlineButton title="Preview" loading={preview.running} onPress={preview.run} />
        {copiedId && !isCopy && (
          <OutlineButton
            title="Make a copy"
            onPress={() => navigation.push('CampaignEdit', { id: copiedId, duplicate: true })}
          />
        )}
        {id && status !== 'approved' && (
          <OutlineButton title="Approve" loading={approve.running} onPress={approve.run} />
        )}
        {id && <OutlineButton title="Send test" testID="campaign-test" loading={test.running} onPress={test.run} />}
        {id && (
          <OutlineButton
            title="Send"
            testID="campaign-send"
            loading={send.running}
            disabled={refusal !== null}
            onPress={send.run}
          />
        )}
      </SideBySide>
      {refusal && <Note text={refusal} />}
      {previewed !== '' && (
        <InView of={preview.startedAt}>
          <Preview html={previewed} />
        </InView>
      )}
      {id && <Notes campaignId={id} typed={note} onType={setNote} />}
      {id && <DeleteLink title="Delete campaign" onPress={() => remove.run(id)} />}
    </>
  );
}
