import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/useLoaded';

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
