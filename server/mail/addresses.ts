import type { MailAddress, SessionUser } from '@/shared';

import { users } from '../core/session';
import type { Org } from '../core/store';

type Addressed = { to: MailAddress[]; cc?: MailAddress[]; bcc?: MailAddress[] };

/** Every address that a letter goes to, once. */
export const addressesOf = ({ to, cc = [], bcc = [] }: Addressed): string[] => [
  ...new Set([...to, ...cc, ...bcc].map(({ email }) => email.toLowerCase())),
];

/** Who reads what is sent to an address. Everybody has one; further addresses and groups of people would join here. */
export const readersOf = (org: Org, email: string): SessionUser[] => users(org).where({ email: email.toLowerCase() });

export const domainOf = (email: string) => email.toLowerCase().split('@')[1] ?? '';

/** Whether an address is one of the organisation's own, with or without a mailbox behind it. */
export const isOurs = (org: Org, email: string) =>
  users(org)
    .all()
    .some((user) => domainOf(user.email) === domainOf(email));
