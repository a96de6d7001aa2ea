import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useUnsaved } from '@/ui/useUnsaved';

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

/** What the dialogue for a new campaign holds, as long as the list is there: a look at something else loses nothing. */
export function useNewCampaign(reload: () => unknown) {
  const [step, setStep] = useState<Step>('write');
  const [savedId, setSavedId] = useState('');
  const [stored, setStored] = useState(EMPTY);
  const form = useForm(stored);
  useUnsaved(form);

  const store = async () => {
    let id = savedId;
    await form.save(async (values) => {
      const request = requestFrom(values, ({ audienceId, ...typed }) => {
        const name = typed.name.trim();
        return { ...(savedId && { id: savedId }), ...MESSAGE, name, subject: typed.subject.trim() || name, audienceId };
      });
      ({ id } = await apiClient.saveCampaign(request));
      setSavedId(id);
      setStored(values);
    });
    void reload();
    return id;
  };
  const saved = async () => (savedId && !form.isChanged ? savedId : store());

  return {
    step,
    setStep,
    form,
    isSaved: savedId !== '',
    saved,
    save: useAction(store, 'Could not save'),
    ...useSending(
      async (go) => go(await saved(), {}),
      () => {
        setSavedId(''); // What is saved from now on is another campaign.
        void reload();
      },
    ),
    clear: () => {
      setStep('write');
      setSavedId('');
      setStored(EMPTY);
      form.reset();
    },
  };
}
