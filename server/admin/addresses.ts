import type { MailGroup } from '@/shared';

import { findAccount } from '../auth/accounts';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { domains } from './organization';

/** A further address of somebody. */
type Alias = { id: string; userId: string; email: string };
/** An address that reaches several people. */
export type StoredGroup = Omit<MailGroup, 'memberCount'> & { description?: string | null; memberUserIds: string[] };

export const aliases = (org: Org) => org.records<Alias>('alias');
export const groups = (org: Org) => org.records<StoredGroup>('mail-group');

/** The domain that new people get their addresses at. */
export function mailDomain(org: Org) {
  const verified = domains(org).where({ verified: true });
  return verified.find(({ isPrimary }) => isPrimary) ?? verified[0];
}

/** A new address that nobody has, at one of the organisation's own domains. */
export function newAddress(store: Store, org: Org, localPart: string, domainId = mailDomain(org)?.id): string {
  const [domain] = domains(org).where({ id: domainId, verified: true });
  const email = `${localPart}@${domain?.domain ?? refuse(409, 'Add and verify a domain first.')}`;
  const isTaken = findAccount(store, email) ?? aliases(org).where({ email })[0] ?? groups(org).where({ email })[0];
  return isTaken ? refuse(409, `The address ${email} is taken.`) : email;
}

/** The people behind an address that is no mailbox, such as a group's. Some groups take mail from colleagues alone. */
export function readersBehind(org: Org, email: string, isFromColleague: boolean): string[] {
  const hears = ({ enabled, visibility }: StoredGroup) => enabled && (visibility === 'global' || isFromColleague);
  return [
    ...aliases(org)
      .where({ email })
      .map(({ userId }) => userId),
    ...groups(org)
      .where({ email })
      .filter(hears)
      .flatMap(({ memberUserIds }) => memberUserIds),
  ];
}

/** Takes a person out of all groups, and their further addresses with them. */
export function forgetReader(org: Org, userId: string) {
  aliases(org).removeWhere({ userId });
  for (const group of groups(org).all())
    if (group.memberUserIds.includes(userId))
      groups(org).put({ ...group, memberUserIds: group.memberUserIds.filter((id) => id !== userId) });
}
