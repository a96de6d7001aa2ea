import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

import { sortByName } from '../book';
import { useContactsStore } from '../contacts.store';

/**
 * The people whom a group can have, from A to Z, or the first of them. The groups come along, so that none shows
 * without its people.
 */
export function usePeople() {
  const loadGroups = useContactsStore((s) => s.loadGroups);
  const ask = async () => {
    const [{ contacts, total }] = await Promise.all([apiClient.listContacts({ limit: 200 }), loadGroups()]);
    return { people: sortByName(contacts), total };
  };
  return useLoaded(['contacts', 'people to group'], ask, 'Could not load contacts.');
}
