import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useForm } from '@/ui/useForm';
import { useLoaded } from '@/ui/useLoaded';
import { useUnsaved } from '@/ui/useUnsaved';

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

/** A form over a record that is there, or that comes about with the first save and is changed by the next ones. */
export function useEditor<Values extends object, Saved extends { id: string }>(
  first: Values,
  firstId: string | undefined,
  send: (values: Values, id?: string) => Promise<Saved>,
  /** What else is typed on the screen and not sent yet. */
  typed = '',
  /** What a colleague has made of the record since it was as given here, if so. */
  changedSince: (id: string, seen: Values) => Promise<Values | undefined> = async () => undefined,
) {
  const [stored, setStored] = useState(first);
  const [id, setId] = useState(firstId);
  const form = useForm(stored);
  const leave = useUnsaved({ ...form, isChanged: form.isChanged || typed.trim() !== '' });
  /** What a colleague has written shows before it is written over, or goes out unread. */
  const catchUp = async () => {
    const newest = id && (await changedSince(id, stored));
    if (!newest) return;
    setStored(newest);
    throw new Error('A colleague has changed this meanwhile. Look at it again, then go on.');
  };
  const save = async (): Promise<string> => {
    let savedId = '';
    await form.save(async (values) => {
      await catchUp();
      ({ id: savedId } = await send(values, id));
      setId(savedId);
      setStored(values);
    });
    return savedId;
  };
  return {
    ...form,
    id,
    leave,
    save,
    /** The id of what is on the screen: saved first, if need be. */
    saved: async () => {
      if (!id || form.isChanged) return save();
      await catchUp();
      return id;
    },
  };
}
