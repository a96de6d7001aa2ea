import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { useAction } from '@/ui/loading/useAction';

import { type FormsPath, useOpenForm } from '../places';

const EMPTY = { name: '' };

/** A new form under the name that is typed on a page, which then opens in the builder. */
export function useCreateForm(page: FormsPath) {
  const { values, change, save } = useKeptForm(`forms/${page}/`, EMPTY);
  const openForm = useOpenForm();
  const create = useAction(async (templateId: string) => {
    await save(async (typed) => {
      const form = requestFrom(typed, ({ name }) => ({ name: name.trim(), templateId }));
      openForm((await apiClient.createForm(form)).id);
    });
  }, 'The form was not created.');
  const { name } = values;
  const setName = (typed: string) => change({ name: typed });
  return { ...create, name, setName, canCreate: name.trim() !== '' && !create.running };
}
