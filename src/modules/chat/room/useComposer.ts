/*
 * Holds what a person is writing in one room: a draft with its files, kept in the chat store by
 * space, and the message being answered or edited, kept in local state. While editing, `text`
 * comes from the target instead of the draft, so the draft stays untouched and shows again
 * afterwards. Writing and sending choose their path by the same test.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';
import { alert } from '@/ui/dialogs/dialogs';
import { useUnfinished } from '@/ui/forms/useUnfinished';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';

import { useChatStore } from '../store/chat.store';
import { EMPTY_FILES } from '../store/state';

/** The longest message that the server takes. */
const LONGEST = 8000;

/** The message that is answered, or changed to a text. */
type Target = { purpose: 'reply'; message: ChatMessage } | { purpose: 'edit'; message: ChatMessage; text: string };

/** What a person writes in a room, where it waits for them when they leave. `sent` follows each new message. */
export function useComposer(spaceId: string, sent: () => void) {
  const sendMessage = useChatStore((s) => s.sendMessage);
  const editMessage = useChatStore((s) => s.editMessage);
  const emitTyping = useChatStore((s) => s.emitTyping);
  const draft = useChatStore((s) => s.drafts[spaceId] ?? '');
  const saveDraft = useChatStore((s) => s.saveDraft);
  // The shared empty list keeps the selector's result the same object; a fresh `[]` would look
  // like a change at each check.
  const attachments = useChatStore((s) => s.draftFiles[spaceId] ?? EMPTY_FILES);
  const saveDraftFiles = useChatStore((s) => s.saveDraftFiles);
  const [target, setTarget] = useState<Target | null>(null);
  const editing = target?.purpose === 'edit' && target;
  const text = editing ? editing.text : draft;

  const save = useAction(
    async (id: string) => {
      await editMessage(spaceId, id, text);
      // Each `write` during an edit puts a new object in place, so the same object here means that
      // nothing was typed since the save began.
      setTarget((now) => (now === target ? null : now)); // The person may have gone on writing meanwhile.
    },
    'Your change was not saved. Try again.',
    { alert: 'Could not save' },
  );

  useUnsaved({ isChanged: editing && text !== editing.message.body, isSaving: save.running });
  useUnfinished({}, `message to ${spaceId}`, target, setTarget);

  const isTooLong = () => {
    const isIt = text.trim().length > LONGEST;
    if (isIt) alert('Too long', `Use at most ${LONGEST} characters, or send it in parts.`);
    return isIt;
  };
  const send = () => {
    const answered = target?.message;
    const files = attachments.length > 0 ? attachments : undefined;
    // `text` and `attachments` are the values of this render, so emptying the store first takes
    // nothing from the message sent below.
    saveDraft(spaceId, '');
    saveDraftFiles(spaceId, () => []);
    setTarget(null);
    sendMessage(spaceId, text, { attachments: files, replyToId: answered?.id, replyPreview: answered });
    sent();
  };

  // Files alone may go out as a new message, but an edit needs text.
  return {
    text,
    attachments,
    target,
    saving: save.running,
    canSend: !save.running && (text.trim() !== '' || (!editing && attachments.length > 0)),
    write: (value: string) => {
      if (editing) setTarget({ ...editing, text: value });
      else saveDraft(spaceId, value);
      emitTyping(spaceId);
    },
    // When the text is too long, the alert has been shown by now, and `||` stops both paths.
    send: () => isTooLong() || (editing ? save.run(editing.message.id) : send()),
    reply: (message: ChatMessage) => setTarget({ purpose: 'reply', message }),
    edit: (message: ChatMessage) => setTarget({ purpose: 'edit', message, text: message.body }),
    leaveTarget: () => setTarget(null),
    attach: (files: ChatAttachment[]) => saveDraftFiles(spaceId, (before) => [...before, ...files]),
    detach: (id: string) => {
      saveDraftFiles(spaceId, (before) => before.filter((file) => file.id !== id));
      apiClient.removeChatAttachment(id).catch(() => {}); // The server forgets it by itself, only later.
    },
  };
}

export type Composing = ReturnType<typeof useComposer>;
