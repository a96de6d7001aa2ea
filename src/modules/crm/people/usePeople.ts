import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useSettled } from '@/ui/loading/useSettled';

async function load() {
  const [{ contacts, total }, people, accounts] = await Promise.all([
    apiClient.listContacts({ limit: 100 }),
    apiClient.crmPeople(),
    apiClient.crmAccounts(),
  ]);
  return { contacts, total, people, accounts };
}

/** The first contacts, how many there are in all, and what the pipeline knows of people and companies. */
export const usePeople = () => useLoaded(['crm', 'people'], load, 'Contacts didn’t open.');

export type LoadedPeople = ReturnType<typeof usePeople>;

/** All contacts that hold a text, also behind the first ones. */
export function useFoundContacts(search: string) {
  const typed = search.trim();
  const q = useSettled(typed);
  const ask = async () => (q ? (await apiClient.listContacts({ q, limit: 100 })).contacts : []);
  const { data = [], error, loading } = useLoaded(['crm', 'contacts', q], ask, 'Contacts didn’t open.');
  return { contacts: data, error, isSearching: typed !== q || loading };
}
