import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useUnfinished } from '@/ui/forms/useUnfinished';
import { useAction } from '@/ui/loading/useAction';

import { useEditor } from '../useRecord';
import { useSending } from '../useSending';

const EMPTY = { name: '', subject: 'Hello {{first_name}}', audienceId: null as string | null };
const MESSAGE = {
  html: '<p>Hi {{first_name}},</p>',
  blocksJson: '[]',
  samplePct: 0,
  holdoutPct: 0,
  fromLocal: 'news',
  sendTimeTest: false,
};

export type Step = 'write' | 'audience' | 'test' | 'send';

/**
 * The draft in the dialogue for a new campaign. It lasts as long as the list is there, so a look at something else
 * loses nothing.
 */
export function useNewCampaign(reload: () => unknown) {
  const [step, setStep] = useState<Step>('write');
  const editor = useEditor(EMPTY, undefined, async (values, id) => {
    const request = requestFrom(values, ({ audienceId, ...typed }) => {
      const name = typed.name.trim();
      return { ...(id && { id }), ...MESSAGE, name, subject: typed.subject.trim() || name, audienceId };
    });
    const saved = await apiClient.saveCampaign(request);
    void reload();
    return { id: saved.id, stored: values };
  });

  const { id, stored, isChanged } = editor;
  useUnfinished({}, 'new campaign', id && isChanged ? { id, stored } : null, editor.goOnWith);

  return {
    step,
    setStep,
    form: editor,
    isSaved: id !== undefined,
    saved: editor.saved,
    save: useAction(editor.save, 'Could not save'),
    ...useSending(
      async (go) => go(await editor.saved(), {}),
      () => {
        editor.detach();
        void reload();
      },
    ),
    clear: () => {
      setStep('write');
      editor.detach();
      editor.show(EMPTY);
      editor.reset();
    },
  };
}
