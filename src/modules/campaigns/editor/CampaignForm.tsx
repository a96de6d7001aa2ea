import { useNavigation } from '@react-navigation/native';
import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { useRefusal } from '@/session/useRefusal';
import type { Campaign, MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { useTypedText } from '@/ui/forms/useTypedText';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { together, useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { InView } from '@/ui/page/InView';
import { SideBySide } from '@/ui/SideBySide';
import { useGoOnWith } from '@/ui/ways/useOpened';

import { AudienceChips } from '../AudienceChips';
import { statusLabel } from '../format';
import { DeleteLink, Field, Note } from '../kit';
import type { CampaignsNavigation } from '../routes';
import { useEditor } from '../useRecord';
import { type Step, useSending } from '../useSending';
import { type Draft, draftOf, requestOf } from './draft';
import { MessageField } from './MessageField';
import { Notes } from './Notes';
import { Preview } from './Preview';

type Props = { campaign?: Campaign; isCopy: boolean; audiences: MarketingAudience[] };

export function CampaignForm({ campaign, isCopy, audiences }: Props) {
  const { muted } = useCalPalette();
  const navigation = useNavigation<CampaignsNavigation>();
  const [status, setStatus] = useState<string>((!isCopy && campaign?.status) || 'draft');
  const [issues, setIssues] = useState<string[]>([]);
  const [previewed, setPreviewed] = useState('');
  const showIssues = (found: { detail: string }[] = []) => setIssues(found.map(({ detail }) => detail));

  const [note, setNote] = useTypedText(`note on ${campaign?.id}`);

  const newest = async (campaignId: string) => {
    const found = (await apiClient.listCampaigns()).find((one) => one.id === campaignId);
    if (found) setStatus(found.status);
    return draftOf(found, false);
  };
  const goOnWith = useGoOnWith();
  const store = async (draft: Draft, campaignId?: string) => {
    const answer = await apiClient.saveCampaign(requestFrom(draft, (typed) => requestOf(typed, campaignId)));
    setStatus(answer.status ?? 'draft');
    showIssues(answer.issues);
    goOnWith(answer.id);
    // The campaign is saved by now, whether this question succeeds or not.
    return { id: answer.id, stored: await newest(answer.id).catch(() => draft) };
  };
  const editor = useEditor(draftOf(campaign, isCopy), isCopy ? undefined : campaign?.id, store, note);
  const { id, values, change, saved } = editor;
  /** Shows a colleague's version after a refusal, where they have changed the campaign. */
  const orShow = (campaignId: string) => async (failure: unknown) => {
    await newest(campaignId).then(editor.show, () => {});
    throw failure;
  };
  /** Sends what this person has read, and to whom they think: the server refuses anything else. */
  const withSeen: Step = async (go) => {
    const savedId = await saved();
    const { subject, html, audienceId, fromLocal } = requestOf(values);
    const segmentJson = audiences.find((one) => one.id === audienceId)?.segmentJson;
    await go(savedId, { subject, html, audienceId, fromLocal, segmentJson }).catch(orShow(savedId));
  };

  const save = useAction(async () => {
    await editor.save();
    alert('Saved', 'Draft saved. The footer and postal address are added when it sends.');
  }, 'Could not save');
  const preview = useAction(async () => {
    if (!id) throw new Error('Save the draft before preview.');
    const { html, issues: found } = await apiClient.previewCampaign(id);
    setPreviewed(html);
    sayAloud('Preview');
    showIssues(found);
  }, 'Could not preview');
  const approve = useAction(async () => {
    await withSeen(apiClient.approveCampaign);
    setStatus('approved');
    sayAloud(statusLabel('approved'));
  });
  const { test, send } = useSending(withSeen, () => setStatus('sent'));
  const remove = useAction(async (campaignId: string) => {
    const message = `Delete “${values.name}”?`;
    if (!(await confirm({ title: 'Delete campaign', message, action: 'Delete' }))) return;
    await apiClient.deleteCampaign(campaignId, { ...editor.stored, status }).catch(orShow(campaignId));
    editor.leave();
  });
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
