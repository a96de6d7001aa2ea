import { useState } from 'react';

import type { Contact } from '@/shared/contacts';
import { useAction } from '@/ui/useAction';
import { useUnsaved } from '@/ui/useUnsaved';

import { useContactsStore } from '../contacts.store';
import { useTeamNotes } from '../useTeamNotes';

/**
 * The notes of a contact while they are edited. Until something is typed, the field follows what is stored;
 * what is typed stays until it is saved, whatever loads meanwhile.
 */
export function useNotes(id: string, contact?: Contact) {
  const update = useContactsStore((s) => s.update);
  const [isOpen, setOpen] = useState(false);
  const [typed, setTyped] = useState<string | null>(null);
  const saveOver = useTeamNotes(contact, typed ?? undefined);
  const onSaveNotes = useAction(async () => {
    if (typed !== null) await saveOver(() => update(id, { notes: typed.trim() || null }));
    setOpen(false);
    setTyped((now) => (now === typed ? null : now));
  }, 'Could not save notes.');
  useUnsaved({ isChanged: typed !== null, isSaving: onSaveNotes.running });
  return { isEditing: isOpen || typed !== null, typed, setTyped, onEdit: () => setOpen(true), onSaveNotes };
}
