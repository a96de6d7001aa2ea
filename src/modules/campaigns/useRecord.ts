import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useLoaded } from '@/ui/loading/useLoaded';

/**
 * What an editor begins with: the audiences to choose from, and the record that its route names. There is no form
 * without them, so that nothing can be saved over a record that has not loaded.
 */
export function useRecord<Item extends { id: string }>(
  kind: string,
  id: string | undefined,
  list: () => Promise<Item[]>,
  { missing, failed }: { missing: string; failed: string },
) {
  const ask = async () => {
    const [records, audiences] = await Promise.all([id ? list() : [], apiClient.listAudiences()]);
    const record = records.find((one) => one.id === id);
    if (id && !record) throw new Error(missing);
    return { record, audiences };
  };
  return useLoaded(['campaigns', `${kind} to edit`, id], ask, failed, { anew: true });
}

/**
 * A form over a record that is there, or that comes about with the first save and is changed by the next ones. What
 * `send` gives is how the record stands then, with what colleagues have changed of it.
 */
export function useEditor<Values extends object>(
  first: Values,
  firstId: string | undefined,
  send: (values: Values, id?: string) => Promise<{ id: string; stored: Values }>,
  /** What else is typed on the screen and not saved yet, such as a note. */
  typed = '',
) {
  const [stored, setStored] = useState(first);
  const [id, setId] = useState(firstId);
  const form = useForm(stored, id);
  const leave = useUnsaved({ ...form, isChanged: form.isChanged || typed.trim() !== '' });
  const save = async (chosen?: Partial<Values>): Promise<string> => {
    let savedId = '';
    await form.save(async (values) => {
      const saved = await send(values, id);
      savedId = saved.id;
      setId(saved.id);
      setStored(saved.stored);
    }, chosen);
    return savedId;
  };
  return {
    ...form,
    id,
    /** The record as the server holds it, as far as this screen knows. */
    stored,
    leave,
    save,
    /** Gives the id of the record on the screen, and saves that first if need be. */
    saved: async () => (id && !form.isChanged ? id : save()),
    /** Shows the record as it is by now, below what is typed. */
    show: setStored,
    /** Goes on with a record that an earlier start of the app has made. */
    goOnWith: (record: { id: string; stored: Values }) => {
      setId(record.id);
      setStored(record.stored);
    },
    /** Makes another record of the next save. */
    detach: () => setId(undefined),
  };
}
