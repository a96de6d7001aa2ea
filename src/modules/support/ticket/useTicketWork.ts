import { useState } from 'react';

import { apiClient } from '@/api/client';
import { webAddress } from '@/api/config';
import { copyText } from '@/platform/clipboard';
import type { UpdateTicket } from '@/shared/requests';
import { together, useAction } from '@/ui/useAction';

import { type Draft, useDraft, useDraftStore } from './drafts.store';
import { withSurvey } from './rules';

/** What an agent does with a ticket. `reload` shows what has become of it, `sent` follows each reply and note. */
export function useTicketWork(id: string, reload: () => unknown, sent: () => void) {
  const draft = useDraft(id);
  const writeTo = useDraftStore((s) => s.write);
  const write = (fields: Partial<Draft>) => writeTo(id, () => fields);
  const [notice, setNotice] = useState('');

  const change = useAction(async (fields: UpdateTicket) => {
    await apiClient.updateSupportTicket(id, fields);
    await reload();
  }, 'Failed to update');

  const send = useAction(async () => {
    const { mode } = draft;
    setNotice('');
    await apiClient.addSupportComment(id, { body: draft[mode].trim(), isInternal: mode === 'note' });
    write({ [mode]: '' });
    await reload();
    sent();
  }, 'Failed to send');

  const macro = useAction(async (macroId: string) => {
    await apiClient.applySupportMacro(id, { macroId, asInternal: false });
    await reload();
  }, 'Macro failed');

  const suggest = useAction(async () => {
    const { suggestedReply } = await apiClient.supportAiAssist(id);
    write({ mode: 'reply', reply: suggestedReply });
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
    /** Something else is under way. */
    busy: change.running || macro.running || suggest.running || survey.running,
    change: change.run,
    send: send.run,
    applyMacro: macro.run,
    suggest: suggest.run,
    addSurvey: survey.run,
  };
}

export type TicketWork = ReturnType<typeof useTicketWork>;
