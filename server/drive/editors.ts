import { fromDriveSchema, type SessionUser } from '@/shared';

import { apart } from '../core/apart';
import { now } from '../core/clock';
import type { MemberDoors } from '../core/doors';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { convertFile } from '../suiteFiles/convert/convert';
import { add } from '../suiteFiles/files';
import { KINDS, type Kind } from '../suiteFiles/kinds';
import { opened } from '../suiteFiles/view';
import { reach } from './access';
import { findMadeFrom } from './madeFrom';
import { marks, type StoredNode } from './nodes';

const MOST_BYTES = 25e6;

const convertApart = apart(new URL('../suiteFiles/convert/convert.ts', import.meta.url), convertFile);

async function read(org: Org, { id }: SessionUser, kind: Kind, { name, content }: StoredNode) {
  if (!content) return refuse(400, `“${name}” is a folder.`);
  if (content.size > MOST_BYTES) return refuse(413, `“${name}” is too large to open here.`);
  const { path } = org.files.find(content.fileId) ?? refuse(404, 'This file is lost.');
  return convertApart({ area: kind.area, name, path }, id);
}

/** Gives what an editor has made of a file in Drive, or makes it. It belongs to the person, and the file stays as it is. */
function fromDriveRoute(on: MemberDoors, kind: Kind) {
  on.slow(
    `/${kind.area}/from-drive`,
    fromDriveSchema,
    async ({ org, user, body: { driveFileId, forceNew } }) => {
      const { node, path } = reach(org, user, driveFileId);
      return !forceNew && findMadeFrom(org, user, kind, path) ? null : read(org, user, kind, node);
    },
    ({ org, user, body: { driveFileId, forceNew }, ready }) => {
      const { node, path } = reach(org, user, driveFileId);
      marks(org).set(user, node.id, { usedAt: now().toISOString() });
      const made = forceNew ? undefined : findMadeFrom(org, user, kind, path);
      const make = () => add(org, user, kind, { ...(ready ?? refuse(409, 'Try again.')), sourceDriveFileId: node.id });
      return opened(org, user, kind, made ?? make());
    },
  );
}

export function editorRoutes(on: MemberDoors) {
  for (const kind of Object.values(KINDS)) fromDriveRoute(on, kind);
}
