import { apiClient } from '@/api/client';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { useAction } from '@/ui/loading/useAction';

import { type FormsPath, useOpenForm } from '../places';

const EMPTY = { name: '' };

/** A new form under the name that is typed on a page, which then opens in the builder. */
export function useCreateForm(page: FormsPath) {
  const { values, change, save } = useKeptForm(`forms/${page}/`, EMPTY);
  const openForm = useOpenForm();
  const create = useAction(async (templateId: string) => {
    await save(async ({ name }) => openForm((await apiClient.createForm({ name: name.trim(), templateId })).id));
  }, 'The form was not created.');
  const { name } = values;
  const setName = (typed: string) => change({ name: typed });
  return { ...create, name, setName, canCreate: name.trim() !== '' && !create.running };
}
