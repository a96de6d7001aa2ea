import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createNotebookSchema, NOTE_COLORS, SessionUser, updateNotebookSchema } from '@/shared';

import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

/** A company notebook can be read by everybody in the organisation, any other by its owner alone. */
type StoredNotebook = {
  id: string;
  name: string;
  color: (typeof NOTE_COLORS)[number];
  shared: boolean;
  ownerId: string;
};

export const notebooks = (org: Org) => org.records<StoredNotebook>('notebook');

export const maySee = ({ shared, ownerId }: StoredNotebook, { id }: SessionUser) => shared || ownerId === id;

/** A person's own notebooks, and those of the company. A private one comes first: there is an Inbox for who has none. */
export function notebooksFor(org: Org, user: SessionUser): StoredNotebook[] {
  const own = notebooks(org).where({ ownerId: user.id });
  const closed = own.filter(({ shared }) => !shared);
  const open = notebooks(org).where({ shared: true });
  return [
    ...(closed.length > 0 ? closed : [begin(org, user, { name: 'Inbox' })]),
    ...own.filter(({ shared }) => shared),
    ...open.filter(({ ownerId }) => ownerId !== user.id),
  ];
}

/** Where a new note goes: into the named notebook, else into the person's first one, which nobody else can read. */
export function notebookFor(org: Org, user: SessionUser, id?: string): StoredNotebook {
  if (id) return notebooks(org).need(id, 'This notebook no longer exists.', (notebook) => maySee(notebook, user));
  const [first] = notebooksFor(org, user);
  return first ?? refuse(404, 'There is no notebook for this note.');
}

const begin = (
  org: Org,
  { id: ownerId }: SessionUser,
  { name, color = 'slate', shared = false }: output<typeof createNotebookSchema>,
) => notebooks(org).put({ id: randomUUID(), name, color, shared, ownerId });

export function createNotebook(org: Org, user: SessionUser, about: output<typeof createNotebookSchema>) {
  notebooksFor(org, user); // The private Inbox is made first, so that new notes go there.
  return begin(org, user, about);
}

export function updateNotebook(org: Org, user: SessionUser, id: string, changes: output<typeof updateNotebookSchema>) {
  const notebook = notebookFor(org, user, id);
  if (notebook.ownerId !== user.id) refuse(403, `Only its owner can change “${notebook.name}”.`);
  notebooks(org).put({ ...notebook, ...onNewest(notebook, changes) });
}
