import { DRIVE_QUOTA_BY_PLAN, type DriveUsage } from '@/shared';

import { accountOf } from '../admin/billing';
import type { ReceivedFile } from '../core/files';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { nodes } from './nodes';

/** Files that people have attached to what they have not sent yet. They take the room of the Drive until then. */
const unsent = (org: Org) => org.records<{ id: string; ownerId: string; bytes: number }>('drive-unsent');

export const driveUsage = (org: Org): DriveUsage => ({
  used: nodes(org).sum('bytes') + unsent(org).sum('bytes'),
  quota: DRIVE_QUOTA_BY_PLAN[accountOf(org).plan],
});

/** How much copies that are under way will still take. */
export const promises = (org: Org) => org.records<{ id: string; bytes: number }>('drive-promise');

/** Takes back whatever has just filled the organisation's Drive beyond its quota, and refuses what would. */
export function checkRoom(org: Org, more = 0) {
  const { used, quota } = driveUsage(org);
  if (quota !== null && used + promises(org).sum('bytes') + more > quota)
    refuse(
      413,
      'There is not enough room in your organization’s Drive. Delete what nobody needs any more, and empty the trash.',
    );
}

/** How much each person may attach although the Drive is full: letters go on. */
const MOST_WITHOUT_ROOM = 100 * 1024 ** 2;

/** Counts an attachment until `countNoLonger` says that it has been sent, or has gone. */
export function countUnsent(org: Org, ownerId: string, { id, size }: Pick<ReceivedFile, 'id' | 'size'>) {
  unsent(org).put({ id, ownerId, bytes: size });
  if (unsent(org).sum('bytes', { ownerId }) > MOST_WITHOUT_ROOM) checkRoom(org);
}

export const countNoLonger = (org: Org, id: string) => unsent(org).remove(id);
