import type { DirectoryMember } from '@/shared';

import type { MemberDoors } from '../core/doors';
import { users } from '../core/session';

export function directoryRoutes(on: MemberDoors) {
  on.get('/directory/members', ({ org }): DirectoryMember[] =>
    users(org)
      .all()
      .map(({ id, email, fullName, status = 'active' }) => ({ id, email, fullName, status })),
  );
}
