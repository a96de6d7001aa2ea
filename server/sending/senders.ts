import { aliases, groups } from '../admin/addresses';
import { domains } from '../admin/organization';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';

/** Refuses to send mail under an address that somebody here reads: it would speak in their name. */
export function checkSender(org: Org, localPart: string) {
  const isTheirs = domains(org)
    .all()
    .map(({ domain }) => ({ email: `${localPart}@${domain}` }))
    .some((address) => [users(org), aliases(org), groups(org)].some((kept) => kept.count(address) > 0));
  if (isTheirs) refuse(403, `“${localPart}” is the address of a person or a group here. Choose another sender.`);
}
