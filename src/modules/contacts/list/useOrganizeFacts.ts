import { apiClient } from '@/api/client';
import type { Contact } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { useLoaded } from '@/ui/loading/useLoaded';

export type OrganizeFacts = {
  /** How many contacts have a star, if that is known. */
  starred?: number;
  groups?: number;
  tickets: SupportTicket[];
  book: Contact[];
};

const UNKNOWN: OrganizeFacts = { tickets: [], book: [] };

const nothing = () => undefined;

async function ask(): Promise<OrganizeFacts> {
  const [starred, groups, tickets, book] = await Promise.all([
    apiClient.listContacts({ starred: true, limit: 1 }).catch(nothing),
    apiClient.listContactGroups().catch(nothing),
    apiClient.listSupportTickets({ queue: 'all', limit: 100 }).catch(nothing),
    apiClient.listContacts({ limit: 200 }).catch(nothing),
  ]);
  return {
    starred: starred?.total,
    groups: groups?.length,
    tickets: tickets?.tickets ?? [],
    book: book?.contacts ?? [],
  };
}

/** What the suggestions under the list and the marks of the help desk need to know. */
export function useOrganizeFacts() {
  const { data: facts = UNKNOWN, reload } = useLoaded(['contacts', 'organize facts'], ask, '');
  return { facts, reload };
}
