import type { MailAddress, SessionUser } from '@/shared';

import { readersBehind } from '../admin/addresses';
import { domains } from '../admin/organization';
import { checkPermission } from '../core/permissions';
import { remember } from '../core/remember';
import { type Person, users } from '../core/session';
import type { Org } from '../core/store';

type Addressed = { to: MailAddress[]; cc?: MailAddress[]; bcc?: MailAddress[] };

/** Every address that a letter goes to, once. */
export const addressesOf = ({ to, cc = [], bcc = [] }: Addressed): string[] => [
  ...new Set([...to, ...cc, ...bcc].map(({ email }) => email.toLowerCase())),
];

export const domainOf = (email: string) => email.toLowerCase().split('@')[1] ?? '';

/** Tells of many addresses whether they are the organisation's own, with or without a mailbox behind them. All people have such ones. */
export function ownAddresses(org: Org) {
  const isOurs = remember((domain) => domains(org).count({ domain, verified: true }) > 0);
  return (email: string) => isOurs(domainOf(email));
}

export const isOurs = (org: Org, email: string) => ownAddresses(org)(email);

/** Refuses to write to people outside for somebody whose role does not allow it, by whatever way. */
export function checkReaders(org: Org, user: SessionUser, emails: string[]) {
  if (!emails.every(ownAddresses(org))) checkPermission(org, user, 'mail.outside');
}

/** Who reads what somebody sends to an address: its owner, or the people of a group. */
export function readersOf(org: Org, email: string, sender: string): Person[] {
  const address = email.toLowerCase();
  const behind = readersBehind(org, address, isOurs(org, sender)).flatMap((id) => users(org).find(id) ?? []);
  return [...users(org).where({ email: address }), ...behind];
}

/** Whether an address does not exist. No mail leaves this server, so ".invalid" stands for such addresses elsewhere. */
export const isNobody = (org: Org, email: string, sender: string) =>
  isOurs(org, email) ? readersOf(org, email, sender).length === 0 : /\.invalid$/i.test(email);
