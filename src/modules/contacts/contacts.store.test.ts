import { beforeEach, expect, test, vi } from 'vitest';

import { apiClient } from '@/api/client';
import { changePerson } from '@/session/person';
import type { Contact } from '@/shared/contacts';

import { useContactsStore } from './contacts.store';

const book = () => useContactsStore.getState();
const contact = (id: string, about: Partial<Contact> = {}) => ({ id, ...about }) as Contact;
const answer = (...contacts: Contact[]) => ({ contacts, total: contacts.length });

beforeEach(() => {
  vi.restoreAllMocks();
  changePerson();
});

test('a section shows its own contacts, however late those of the last one come', async () => {
  const answers: ((list: ReturnType<typeof answer>) => void)[] = [];
  const list = vi.spyOn(apiClient, 'listContacts').mockImplementation(() => new Promise((give) => answers.push(give)));
  const first = book().load();
  book().setSection('starred');
  const second = book().load();
  expect(list.mock.calls).toEqual([[{ limit: 200 }], [{ starred: true, limit: 200 }]]);
  answers[1]?.(answer(contact('starred')));
  answers[0]?.(answer(contact('anybody')));
  await Promise.all([first, second]);
  expect(book()).toMatchObject({ contacts: [{ id: 'starred' }], total: 1, loading: false });

  list.mockRejectedValue(null);
  book().setSection('organization');
  await book().load();
  expect(book()).toMatchObject({ contacts: [], total: 0, error: 'Could not load contacts.' });
});

test('an error stays until the same action succeeds', async () => {
  const list = vi.spyOn(apiClient, 'listContacts').mockRejectedValueOnce(null).mockResolvedValue(answer());
  await book().refresh();
  expect(book()).toMatchObject({ error: 'Could not load contacts.', refreshing: false });
  await book().refresh();
  expect(book().error).toBeNull();

  const group = { id: 'g', name: 'Press', memberIds: ['a'] };
  vi.spyOn(apiClient, 'createContactGroup').mockRejectedValueOnce(null).mockResolvedValue(group);
  vi.spyOn(apiClient, 'listContactGroups').mockResolvedValue([]);
  await expect(book().createGroup(group)).rejects.toBeNull();
  await Promise.all([book().refresh(), book().loadGroups()]); // A refusal loads the newest, and its reason stays.
  expect(book().error).toBe('Could not create group.');
  await book().createGroup(group);
  expect(book()).toMatchObject({ error: null, groups: [group] });
  expect(list).toHaveBeenCalledTimes(3);
});

test('a star shows at once, falls back when it is refused, and takes its contact out of the starred ones', async () => {
  const starred = contact('a', { starred: true });
  const list = vi.spyOn(apiClient, 'listContacts').mockResolvedValue(answer(starred));
  const star = vi.spyOn(apiClient, 'starContact').mockRejectedValueOnce(null);
  await book().load();
  const starring = book().star('a', false);
  expect(book().contacts).toEqual([contact('a', { starred: false })]);
  await starring;
  expect(book()).toMatchObject({ contacts: [starred], error: null });

  star.mockResolvedValue(contact('a', { starred: false, notes: 'as stored' }));
  await book().star('a', false);
  expect(book().contacts).toMatchObject([{ starred: false, notes: 'as stored' }]);
  book().setSection('starred');
  list.mockResolvedValue(answer(starred, contact('b', { starred: true })));
  await book().load();
  await Promise.all([book().star('a', false), book().star('b', false)]);
  expect(book()).toMatchObject({ contacts: [], total: 0 });
});

test('the list follows what is changed and deleted', async () => {
  vi.spyOn(apiClient, 'listContacts').mockResolvedValue(answer(contact('a'), contact('b')));
  vi.spyOn(apiClient, 'updateContact').mockResolvedValue(contact('b', { name: 'Grace' }));
  vi.spyOn(apiClient, 'deleteContact').mockRejectedValueOnce(null).mockResolvedValue();
  await book().load();
  expect(await book().update('b', { firstName: 'Grace' })).toEqual(contact('b', { name: 'Grace' }));
  await expect(book().remove(contact('a'))).rejects.toBeNull();
  expect(book()).toMatchObject({ total: 2, error: 'Could not delete contact.' });
  await book().remove(contact('a'));
  expect(book()).toMatchObject({ contacts: [{ name: 'Grace' }], total: 1 });
});
