import { useState } from 'react';

import { apiClient } from '@/api/client';
import { webAddress } from '@/api/config';
import { goingOnFrom, havingSeen, ofWish } from '@/api/goesOnFrom';
import { RequestFailure } from '@/api/http';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { copyText } from '@/platform/clipboard';
import { useAuthStore } from '@/session/auth.store';
import type { UpdateTicket } from '@/shared/requests';
import {
  answersOfOthers,
  firstName,
  notesOfOthers,
  type SupportMacro,
  type TicketWithComments,
} from '@/shared/support';
import { confirm } from '@/ui/dialogs/dialogs';
import { together, useAction } from '@/ui/loading/useAction';

import { type Draft, useDraft, useDraftStore } from './drafts.store';
import { withSuggestion, withSurvey } from './rules';

type Work = {
  /** The ticket as it is on the screen. */
  ticket: TicketWithComments | undefined;
  /** Loads the ticket again. */
  reload: () => unknown;
  showNewest: () => void;
};

/** What an agent does with a ticket. */
export function useTicketWork(id: string, { ticket: seen, reload, showNewest }: Work) {
  const me = useAuthStore((s) => s.user?.email);
  const draft = useDraft(id);
  const writeTo = useDraftStore((s) => s.write);
  const write = (fields: Partial<Draft>) => writeTo(id, () => fields);
  const [notice, setNotice] = useState('');

  /** Sends something to the requester, unless a colleague has written meanwhile. That shows then, and a second try goes out. */
  const answer = async <Step extends object>(step: Step, post: (step: Step) => Promise<unknown>) => {
    const [answers, notes] = [answersOfOthers, notesOfOthers].map((of) => seen && of(seen, me).length);
    await post(havingSeen({ answers, notes }, step)).catch(async (failure) => {
      if (failure instanceof RequestFailure && failure.status === 409) {
        await reload();
        showNewest();
      }
      throw failure;
    });
  };

  const change = useAction(async (fields: UpdateTicket) => {
    await apiClient.updateSupportTicket(id, goingOnFrom({ ...seen }, fields));
    await reload();
  }, 'Failed to update');

  const send = useAction(async () => {
    const { mode, wish } = draft;
    setNotice('');
    const comment = ofWish(wish, { body: draft[mode].trim(), isInternal: mode === 'note' });
    const post = (written: typeof comment) => apiClient.addSupportComment(id, written);
    await (mode === 'reply' ? answer(comment, post) : post(comment));
    // The person may have left and come back, and gone on writing meanwhile.
    writeTo(id, (now) => (now[mode] === draft[mode] ? { [mode]: '' } : {}));
    sayAloud(mode === 'reply' ? 'Sent' : 'Note added');
    await reload();
    showNewest();
  }, 'Failed to send');

  const macro = useAction(async (chosen: SupportMacro) => {
    const { id: macroId, name, body } = chosen;
    const asInternal = draft.mode === 'note';
    const isReply = body !== '' && !asInternal;
    const title = `Send “${name}” to ${firstName(seen?.requester)}?`;
    if (isReply && !(await confirm({ title, message: body, action: 'Send', harmless: true }))) return;
    setNotice('');
    const step = goingOnFrom(chosen, { macroId, asInternal });
    const post = (given: typeof step) => apiClient.applySupportMacro(id, given);
    await (isReply ? answer(step, post) : post(step));
    sayAloud(isReply ? 'Sent' : 'Macro applied');
    await reload();
    showNewest();
  }, 'Macro failed');

  const suggest = useAction(async () => {
    const { suggestedReply } = await apiClient.supportAiAssist(id);
    writeTo(id, ({ reply }) => ({ mode: 'reply', reply: withSuggestion(reply, suggestedReply) }));
    setNotice('Suggestion added. Nothing is sent until you tap Send.');
  }, 'AI assist failed');

  const survey = useAction(async () => {
    const { urlPath } = await apiClient.supportCsatLink(id);
    const link = webAddress(urlPath);
    if (!(await copyText(link))) throw new Error();
    writeTo(id, ({ reply }) => ({ mode: 'reply', reply: withSurvey(reply, link) }));
    setNotice('Link copied into the reply. Nothing is sent until you tap Send.');
  }, 'CSAT link failed');

  return {
    draft,
    write,
    notice,
    error: together(change, send, macro, suggest, survey).error,
    sending: send.running,
    /** Whether another action is running. */
    busy: change.running || macro.running || suggest.running || survey.running,
    change: change.run,
    send: send.run,
    applyMacro: macro.run,
    suggest: suggest.run,
    addSurvey: survey.run,
  };
}

export type TicketWork = ReturnType<typeof useTicketWork>;
