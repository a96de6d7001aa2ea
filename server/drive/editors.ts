import type { output } from 'zod';

import { fromDriveSchema, type SessionUser } from '@/shared';

import { now } from '../core/clock';
import type { MemberDoors } from '../core/doors';
import type { Org } from '../core/store';
import { reach } from './access';
import { marks } from './nodes';

type Asked = { org: Org; user: SessionUser; body: output<typeof fromDriveSchema> };

/** The editors are still to come. Until they make documents of files, each file stands for its own. */
function openFromDrive({ org, user, body }: Asked) {
  const { node } = reach(org, user, body.driveFileId);
  marks(org).set(user, node.id, { usedAt: now().toISOString() });
  return { id: node.id, title: node.name };
}

export function editorRoutes(on: MemberDoors) {
  on.post('/docs/from-drive', fromDriveSchema, openFromDrive);
  on.post('/sheets/from-drive', fromDriveSchema, openFromDrive);
  on.post('/slides/from-drive', fromDriveSchema, openFromDrive);
}
