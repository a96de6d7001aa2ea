import { useState } from 'react';

import { useAction } from '@/ui/useAction';

import { useContactsStore } from './contacts.store';

/** The notes of a contact while they are edited. What is typed stays until it is saved, whatever loads meanwhile. */
export function useNotes(id: string) {
  const update = useContactsStore((s) => s.update);
  const [draft, setDraft] = useState<string | null>(null);
  const save = useAction(async () => {
    await update(id, { notes: draft?.trim() || null });
    setDraft((now) => (now === draft ? null : now));
  }, 'Could not save notes.');
  return { draft, setDraft, save };
}
