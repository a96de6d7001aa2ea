import { apiClient } from '@/api/client';
import type { Contact } from '@/shared/contacts';
import { useOthersText } from '@/ui/useOthersText';

/** The whole team writes a contact's notes: what is typed replaces no newer ones of a colleague unseen. */
export function useTeamNotes(contact: Contact | undefined, typed: string | undefined) {
  const others = useOthersText(contact?.notes ?? '', typed !== undefined);
  return async <Saved>(save: () => Promise<Saved>): Promise<Saved> => {
    if (!contact || typed === undefined) return save();
    const notes = typed.trim();
    others.check((await apiClient.getContact(contact.id)).notes ?? '', notes);
    const saved = await save();
    others.saved(notes);
    return saved;
  };
}
