import { apiClient } from '@/api/client';
import type { Contact } from '@/shared/contacts';
import { useLoaded } from '@/ui/loading/useLoaded';

import { othersIn } from '../book';
import { contactPrimaryEmail } from '../format';

/** Tickets that came from a contact, once they are known, and other people of the book, who may be missing. */
export function useAcross(contact: Contact | undefined) {
  const email = (contact && contactPrimaryEmail(contact)) ?? '';
  const askTickets = async () =>
    email.includes('@') ? (await apiClient.listSupportTickets({ requesterEmail: email, limit: 8 })).tickets : [];
  const askContacts = async () => (await apiClient.listContacts({ limit: 50 })).contacts;

  const { data: tickets, error } = useLoaded(
    ['contacts', 'tickets from', email],
    askTickets,
    'Could not load tickets.',
  );
  const { data: book = [] } = useLoaded(['contacts', 'first'], askContacts, '');
  return { tickets, error, others: othersIn(book, contact?.id) };
}
