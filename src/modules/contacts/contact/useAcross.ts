import { apiClient } from '@/api/client';
import type { Contact } from '@/shared/contacts';
import { useLoaded } from '@/ui/useLoaded';

import { othersIn } from '../book';
import { contactPrimaryEmail } from '../format';

/** Tickets that came from a contact, and other people of the book. What cannot be loaded is left out. */
export function useAcross(contact: Contact | undefined) {
  const email = (contact && contactPrimaryEmail(contact)) ?? '';
  const askTickets = async () =>
    email.includes('@') ? (await apiClient.listSupportTickets({ requesterEmail: email, limit: 8 })).tickets : [];
  const askContacts = async () => (await apiClient.listContacts({ limit: 50 })).contacts;

  const { data: tickets = [] } = useLoaded(['contacts', 'tickets from', email], askTickets, '');
  const { data: book = [] } = useLoaded(['contacts', 'first'], askContacts, '');
  return { tickets, others: othersIn(book, contact?.id) };
}
