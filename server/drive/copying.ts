import type { SessionUser } from '@/shared';

import { now } from '../core/clock';
import { onDue } from '../core/jobs';
import { refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { mayOpen, pathTo } from './access';
import { checkRoom, keepVersion } from './content';
import { freeName } from './names';
import { add, nodes, type StoredNode } from './nodes';

/** Folders that are copied into one another grow without end. */
const MOST = 2000;
/** So many things are copied before others have their turn. */
const AT_ONCE = 100;

/** Things that still wait for their copies, each with the folder that its copy goes into. */
type Waiting = [id: string, parentId: string][];

const childrenFor = (org: Org, user: SessionUser, parentId: string) =>
  nodes(org)
    .where({ parentId, trashedAt: null })
    .filter((child) => mayOpen(pathTo(org, child), user));

/** Refuses a copy that would stop halfway. */
function checkSize(org: Org, user: SessionUser, node: StoredNode) {
  const found = [node];
  for (const { id, kind } of found) {
    if (kind === 'folder') found.push(...childrenFor(org, user, id)); // It grows meanwhile.
    if (found.length > MOST)
      refuse(413, `This folder holds more than ${MOST} things. Copy what is in it, part by part.`);
  }
  checkRoom(
    org,
    found.reduce((sum, { content }) => sum + (content?.size ?? 0), 0),
  );
}

/** Copies one thing, and gives what is in it. */
function copyOne(org: Org, user: SessionUser, [id, parentId]: Waiting[number]): Waiting {
  const node = nodes(org).find(id);
  if (!node) return [];
  const { name, kind, content } = node;
  const copy = add(org, user, { name: freeName(org, parentId, name), kind, parentId });
  if (content) keepVersion(org, user, copy, { ...content, fileId: org.files.copy(content.fileId) });
  return content ? [] : childrenFor(org, user, id).map((child) => [child.id, copy.id]);
}

const REST = 'copy the rest of a folder';

/** Copies something with all that is in it: what a folder holds follows soon, where it is much. */
export function copyInto(org: Org, user: SessionUser, node: StoredNode, parentId: string) {
  checkSize(org, user, node);
  goOn(org, user, [[node.id, parentId]]);
}

/** Goes on with a copy of which so much is there. Whoever moves it into its own original meanwhile gets no endless one. */
function goOn(org: Org, user: SessionUser, waiting: Waiting, before = 0) {
  let made = before;
  for (const next of waiting) {
    if (made === before + AT_ONCE) break;
    waiting.push(...copyOne(org, user, next)); // It grows meanwhile.
    made++;
  }
  const rest = waiting.slice(made - before);
  if (rest.length > 0 && made < MOST) org.schedule(REST, now(), { userId: user.id, waiting: rest, made });
}

onDue<{ userId: string; waiting: Waiting; made: number }>(REST, (org, { userId, waiting, made }) => {
  const user = findPerson(org, userId);
  const isWanted = ([, parentId]: Waiting[number]) => nodes(org).find(parentId) !== undefined; // Nobody has deleted it.
  if (user) goOn(org, user, waiting.filter(isWanted), made);
});
