/*
 * Answers with the people of an organisation, narrowed to those who may open a module when the
 * query names one.
 */
import { type DirectoryMember, memberQuerySchema } from '@/shared';

import { whoMayOpen } from '../core/access';
import type { MemberDoors } from '../core/doors';
import { users } from '../core/session';

export function directoryRoutes(on: MemberDoors) {
  on.get('/directory/members', memberQuerySchema, ({ org, query: { module } }): DirectoryMember[] => {
    const people = users(org).all();
    const asked = module ? whoMayOpen(org, module, people) : people;
    // Only these four fields go out, and a missing status reads as active.
    return asked.map(({ id, email, fullName, status = 'active' }) => ({ id, email, fullName, status }));
  });
}
