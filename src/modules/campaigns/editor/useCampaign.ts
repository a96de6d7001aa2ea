import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { Campaign, MarketingAudience } from '@/shared/marketing';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { useAction } from '@/ui/loading/useAction';
import { useGoOnWith } from '@/ui/ways/useOpened';

import { statusLabel } from '../format';
import { useEditor } from '../useRecord';
import { type Step, useSending } from '../useSending';
import { type Draft, draftOf, requestOf } from './draft';

export type Opened = { campaign?: Campaign; isCopy: boolean; audiences: MarketingAudience[] };

/** The campaign in the editor, and what can be done with it. A note that is not added yet counts as unsaved, too. */
export function useCampaign({ campaign, isCopy, audiences }: Opened, note: string) {
  const [status, setStatus] = useState<string>((!isCopy && campaign?.status) || 'draft');
  const [issues, setIssues] = useState<string[]>([]);
  const [previewed, setPreviewed] = useState('');
  const showIssues = (found: { detail: string }[] = []) => setIssues(found.map(({ detail }) => detail));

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
  const { id, values, saved } = editor;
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
  return { status, issues, previewed, editor, save, preview, approve, test, send, remove };
}
