import { randomUUID } from 'node:crypto';

import type { DriveNode, SessionUser, ShareRole } from '@/shared';

import { now } from '../core/clock';
import { marksOf } from '../core/marks';
import type { Org } from '../core/store';

/** What a file held at some time. */
export type Content = { fileId: string; size: number; mime: string };

export type StoredNode = {
  id: string;
  name: string;
  kind: DriveNode['kind'];
  /** The folder that it lies in, or the person at the top of whose Drive it lies. */
  parentId: string;
  ownerId: string;
  createdAt: string;
  updatedAt: string;
  /** Since when it lies in the trash by itself. What is in it goes there and comes back with it. */
  trashedAt: string | null;
  /** The person who has thrown it away. */
  trashedBy?: string;
  /** Whether strangers with a link could open it until then. */
  wasPublic?: boolean;
  grants: { principal: string; role: ShareRole }[];
  /** Whether anybody was granted access, as a field to search by. */
  isGranted: boolean;
  /** The token of the public link, which leads strangers here and into the folder. */
  linkToken: string | null;
  linkMadeBy?: string;
  /** The name of whoever made the link, for when they have left. */
  linkMaker?: string;
  /** What the file holds now, and the version that this is. */
  content?: Content;
  versionId?: string;
  /** The bytes of all versions. */
  bytes: number;
};

export const nodes = (org: Org) => org.records<StoredNode>('drive');

export const marks = (org: Org) => marksOf(org, 'drive');

/** Keeps what somebody has changed. */
export function change(org: Org, user: SessionUser, node: StoredNode, changes: Partial<StoredNode>): StoredNode {
  const updatedAt = now().toISOString();
  marks(org).set(user, node.id, { usedAt: updatedAt });
  return nodes(org).put({ ...node, ...changes, updatedAt }, changes.name);
}

type NewNode = Pick<StoredNode, 'name' | 'kind' | 'parentId'>;

export function add(org: Org, user: SessionUser, { name, ...about }: NewNode): StoredNode {
  const time = now().toISOString();
  const folder = nodes(org).find(about.parentId);
  if (folder) change(org, user, folder, {});
  const node: StoredNode = {
    ...about,
    id: randomUUID(),
    name,
    ownerId: user.id,
    createdAt: time,
    updatedAt: time,
    trashedAt: null,
    grants: [],
    isGranted: false,
    linkToken: null,
    bytes: 0,
  };
  return change(org, user, node, { name });
}
