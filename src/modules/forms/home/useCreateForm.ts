import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useAction } from '@/ui/useAction';

import { useOpenForm } from '../places';

/** A new form under the name that is typed, which then opens in the builder. */
export function useCreateForm() {
  const [name, setName] = useState('');
  const openForm = useOpenForm();
  const create = useAction(async (templateId: string) => {
    const { id } = await apiClient.createForm({ name: name.trim(), templateId });
    openForm(id);
  }, 'The form was not created.');
  return { ...create, name, setName, canCreate: name.trim() !== '' && !create.running };
}
