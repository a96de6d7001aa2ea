import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { createPersonalStore } from '@/session/person';
import type { Contact, ContactGroup, ContactList } from '@/shared/contacts';
import type { CreateContact, CreateGroup, UpdateContact } from '@/shared/requests';
import { askNewest } from '@/ui/loading/askNewest';
import { attemptWith } from '@/ui/loading/attemptWith';
import { latestOnly } from '@/ui/loading/latestOnly';
import { queryClient } from '@/ui/loading/queryClient';

import { type BookSection, SECTIONS } from './sections';

type ContactsStore = {
  section: BookSection;
  /** The first contacts of the section, and how many it has on the server. */
  contacts: Contact[];
  total: number;
  groups: ContactGroup[];
  loading: boolean;
  refreshing: boolean;
  /** Why the last action failed, until the same one succeeds or a load that people see begins. */
  error: string | null;
  setSection: (section: BookSection) => void;
  load: (options?: { silent?: boolean }) => Promise<void>;
  refresh: () => Promise<void>;
  loadGroups: () => Promise<void>;
  create: (input: CreateContact) => Promise<Contact>;
  update: (id: string, changes: UpdateContact) => Promise<Contact>;
  remove: (contact: Contact) => Promise<void>;
  star: (id: string, starred: boolean) => Promise<void>;
  /** Gives how many people the directory has. */
  syncOrg: () => Promise<number>;
  createGroup: (input: CreateGroup) => Promise<ContactGroup>;
  deleteGroup: (group: ContactGroup) => Promise<void>;
};

const startLoad = latestOnly();

export const useContactsStore = createPersonalStore<ContactsStore>((set, get) => {
  /** Changes a contact wherever it shows: in the list, in what a search has found, and on its own page. */
  function change(id: string, to: (contact: Contact) => Contact[]) {
    const changed = (contacts: Contact[]) =>
      contacts.flatMap((contact) => (contact.id === id ? to(contact) : [contact]));
    set(({ contacts: before, total }) => {
      const contacts = changed(before);
      return { contacts, total: total + contacts.length - before.length };
    });
    queryClient.setQueriesData<ContactList | null>(
      { queryKey: ['contacts', 'found'] },
      (found) => found && { ...found, contacts: changed(found.contacts) },
    );
    queryClient.setQueryData<Contact>(['contacts', 'contact', id], (contact) => contact && to(contact)[0]);
  }

  const attempt = attemptWith(
    (error) => set({ error }),
    () => {
      void get().load({ silent: true });
      apiClient.listContactGroups().then(
        (groups) => set({ groups }),
        () => {},
      );
    },
  );

  return {
    section: 'all',
    contacts: [],
    total: 0,
    groups: [],
    loading: false,
    refreshing: false,
    error: null,

    setSection: (section) => section !== get().section && set({ section, contacts: [], total: 0 }),

    load: async ({ silent = false } = {}) => {
      const { criteria } = SECTIONS[get().section];
      const isNewest = startLoad();
      if (!silent) set({ loading: true, error: null });
      try {
        const ask = () => apiClient.listContacts({ ...criteria, limit: 200 });
        const request = askNewest(() => get().contacts, ask, isNewest);
        const { contacts, total } = await attempt(request, 'Could not load contacts.', isNewest);
        if (isNewest()) set({ contacts, total });
      } catch {
        // A failed load leaves the list as it is, and the error says why.
      }
      if (isNewest()) set({ loading: false, refreshing: false });
    },

    refresh: () => {
      set({ refreshing: true });
      return get().load({ silent: true });
    },

    loadGroups: async () => {
      try {
        set({ groups: await attempt(apiClient.listContactGroups(), 'Could not load groups.') });
      } catch {
        // A failed load leaves the groups as they are, and the error says why.
      }
    },

    create: async (input) => {
      const contact = await attempt(apiClient.createContact(input), 'Could not create contact.');
      void get().load({ silent: true });
      return contact;
    },

    update: async (id, changes) => {
      const contact = await attempt(apiClient.updateContact(id, changes), 'Could not update contact.');
      change(id, () => [contact]);
      return contact;
    },

    remove: async (contact) => {
      await attempt(apiClient.deleteContact(contact.id, contact).catch(ifThere), 'Could not delete contact.');
      change(contact.id, () => []);
    },

    star: async (id, starred) => {
      change(id, (contact) => [{ ...contact, starred }]);
      try {
        const contact = await apiClient.starContact(id, starred);
        // Another tap may have followed.
        change(id, ({ starred: now }) => (now || get().section !== 'starred' ? [{ ...contact, starred: now }] : []));
      } catch {
        change(id, (contact) => [{ ...contact, starred: !starred }]);
        // The star may have arrived, and only its answer was lost.
        void queryClient.invalidateQueries({ queryKey: ['contacts'] });
        await get().load({ silent: true });
      }
    },

    // Its failure stands under its button. The error of the list offers to load that again.
    syncOrg: async () => {
      const { synced } = await apiClient.syncOrgContacts();
      void get().load({ silent: true });
      return synced;
    },

    createGroup: async (input) => {
      const group = await attempt(apiClient.createContactGroup(input), 'Could not create group.');
      set(({ groups }) => ({ groups: [...groups, group] }));
      return group;
    },

    deleteGroup: async (gone) => {
      await attempt(apiClient.deleteContactGroup(gone.id, gone).catch(ifThere), 'Could not delete group.');
      set(({ groups }) => ({ groups: groups.filter(({ id }) => id !== gone.id) }));
    },
  };
});
