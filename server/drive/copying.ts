import { randomUUID } from 'node:crypto';

import type { SessionUser } from '@/shared';

import { now } from '../core/clock';
import { onDue } from '../core/jobs';
import { refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { mayOpen, pathTo } from './access';
import { keepVersion } from './content';
import { freeName } from './names';
import { add, nodes, type StoredNode } from './nodes';
import { checkRoom, promises } from './room';

/** The most things that one copy may hold: folders that are copied into one another grow without end. */
const MOST = 2000;
/** How many things are copied before others have their turn. */
const AT_ONCE = 100;

/** Things that still wait for their copies, each with the folder that its copy goes into. */
type Waiting = [id: string, parentId: string][];
/** A copy under way: how many bytes it still takes, and how many things are there. */
type Copying = { id: string; bytes: number; made: number; waiting: Waiting };

const childrenFor = (org: Org, user: SessionUser, parentId: string) =>
  nodes(org)
    .where({ parentId, trashedAt: null })
    .filter((child) => mayOpen(pathTo(org, child), user));

/** Refuses a copy that would stop halfway, and gives how many bytes it takes. */
function checkSize(org: Org, user: SessionUser, node: StoredNode) {
  const found = [node];
  for (const { id, kind } of found) {
    if (kind === 'folder') found.push(...childrenFor(org, user, id)); // The list grows meanwhile.
    if (found.length > MOST)
      refuse(413, `This folder holds more than ${MOST} things. Copy what is in it, part by part.`);
  }
  const bytes = found.reduce((sum, { content }) => sum + (content?.size ?? 0), 0);
  checkRoom(org, bytes);
  return bytes;
}

/** Copies one thing, and gives how long it is and what is in it. */
function copyOne(org: Org, user: SessionUser, [id, parentId]: Waiting[number]): { size: number; within: Waiting } {
  const node = nodes(org).find(id);
  if (!node) return { size: 0, within: [] };
  const { name, kind, content } = node;
  const copy = add(org, user, { name: freeName(org, parentId, name), kind, parentId });
  if (content) keepVersion(org, user, copy, { ...content, fileId: org.files.copy(content.fileId) });
  const within = content ? [] : childrenFor(org, user, id).map((child): Waiting[number] => [child.id, copy.id]);
  return { size: content?.size ?? 0, within };
}

const REST = 'copy the rest of a folder';

/** Copies something with all that is in it: what a folder holds follows soon, where it is much. */
export function copyInto(org: Org, user: SessionUser, node: StoredNode, parentId: string) {
  goOn(org, user, { id: randomUUID(), bytes: checkSize(org, user, node), made: 0, waiting: [[node.id, parentId]] });
}

/** Goes on with a copy. It ends after so many things, also when somebody moves it into its own original meanwhile. */
function goOn(org: Org, user: SessionUser, { id, bytes, made, waiting }: Copying) {
  let [left, count] = [bytes, 0];
  for (const next of waiting) {
    if (count === AT_ONCE) break;
    const { size, within } = copyOne(org, user, next);
    waiting.push(...within); // The list grows meanwhile.
    left -= size;
    count++;
  }
  const rest = { id, bytes: Math.max(0, left), made: made + count, waiting: waiting.slice(count) };
  if (rest.waiting.length === 0 || rest.made >= MOST) return promises(org).remove(id);
  promises(org).put({ id, bytes: rest.bytes });
  org.schedule(REST, now(), { userId: user.id, ...rest });
}

onDue<Copying & { userId: string }>(REST, (org, { userId, id = randomUUID(), bytes = 0, made, waiting }) => {
  const user = findPerson(org, userId);
  const isWanted = ([, parentId]: Waiting[number]) => nodes(org).find(parentId) !== undefined; // The folder for the copy may have been deleted meanwhile.
  if (user) goOn(org, user, { id, bytes, made, waiting: waiting.filter(isWanted) });
  else promises(org).remove(id);
});
