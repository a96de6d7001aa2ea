import type { AttendeeCandidate, MailAddress, SessionUser } from '@/shared';
import { holds } from '@/shared/basics/holds';

import { users } from '../core/session';
import type { Org } from '../core/store';
import { listContacts } from './contacts';

/** Whom a person may mean by a name or an address: colleagues first, then contacts, each address once, and nobody who is disabled. */
export function findCandidates(org: Org, user: SessionUser, q: string, limit = 12): AttendeeCandidate[] {
  const people = users(org).all();
  const colleagues = people
    .filter(({ email, fullName }) => holds(`${fullName} ${email}`, q))
    .map(({ id, email, fullName }) => ({
      userId: id,
      email,
      name: fullName ?? null,
      contactId: null,
      source: 'directory' as const,
    }));
  const contacts = listContacts(org, user, { q, limit: 500 }).contacts.flatMap(({ id, name, emails }) =>
    emails.map(({ email }) => ({ userId: null, email, name: name ?? null, contactId: id, source: 'contact' as const })),
  );
  const byEmail = new Map([...contacts, ...colleagues].map((person) => [person.email.toLowerCase(), person]));
  byEmail.delete(user.email);
  for (const { email } of people.filter(({ status }) => status === 'disabled')) byEmail.delete(email.toLowerCase());
  const isColleague = (person: AttendeeCandidate) => Number(person.source === 'directory');
  return [...byEmail.values()].sort((a, b) => isColleague(b) - isColleague(a)).slice(0, limit);
}

/** Whom a letter may go to, while an address is typed. */
export const suggestRecipients = (org: Org, user: SessionUser, q: string, limit?: number): MailAddress[] =>
  findCandidates(org, user, q, limit).map(({ name, email }) => ({ name: name ?? undefined, email }));
