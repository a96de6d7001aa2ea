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

function copySome(org: Org, user: SessionUser, waiting: Waiting) {
  const next = waiting.slice(0, AT_ONCE);
  const rest = waiting.slice(AT_ONCE);
  for (const [id, parentId] of next) {
    const node = nodes(org).find(id);
    if (!node) continue;
    const { name, kind, content } = node;
    const copy = add(org, user, { name: freeName(org, parentId, name), kind, parentId });
    if (content) keepVersion(org, user, copy, { ...content, fileId: org.files.copy(content.fileId) });
    else rest.push(...childrenFor(org, user, id).map((child) => [child.id, copy.id] as Waiting[number]));
  }
  return rest;
}

const REST = 'copy the rest of a folder';

/** Copies something with all that is in it: what a folder holds follows soon, where it is much. */
export function copyInto(org: Org, user: SessionUser, node: StoredNode, parentId: string) {
  checkSize(org, user, node);
  goOn(org, user, [[node.id, parentId]]);
}

/** Goes on with a copy of which so much is there. Whoever moves it into its own original meanwhile gets no endless one. */
function goOn(org: Org, user: SessionUser, waiting: Waiting, before = 0) {
  let [rest, made] = [waiting, before];
  while (rest.length > 0 && made < before + AT_ONCE) {
    made += Math.min(AT_ONCE, rest.length);
    rest = copySome(org, user, rest);
  }
  if (rest.length > 0 && made < MOST) org.schedule(REST, now(), { userId: user.id, waiting: rest, made });
}

onDue<{ userId: string; waiting: Waiting; made: number }>(REST, (org, { userId, waiting, made }) => {
  const user = findPerson(org, userId);
  const isWanted = ([, parentId]: Waiting[number]) => nodes(org).find(parentId) !== undefined; // Nobody has deleted it.
  if (user) goOn(org, user, waiting.filter(isWanted), made);
});
