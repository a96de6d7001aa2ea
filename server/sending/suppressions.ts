import type { SuppressionStream } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';

/** Keeps one kind of mail, or all of it, from an address. */
type Suppression = { id: string; email: string; stream: SuppressionStream; reason: string; at: string };

const suppressions = (org: Org) => org.records<Suppression>('suppression');

const idOf = (email: string, stream: SuppressionStream) => `${stream} ${email.toLowerCase()}`;

export function suppress(org: Org, email: string, stream: SuppressionStream, reason: string) {
  const id = idOf(email, stream);
  suppressions(org).put({ id, email, stream, reason, at: now().toISOString() });
}

export const allowAgain = (org: Org, email: string, stream: SuppressionStream) =>
  suppressions(org).remove(idOf(email, stream));

/** Every block, the latest first. */
export const listSuppressions = (org: Org) => suppressions(org).where({}, { by: 'at', descending: true });

export const findSuppression = (org: Org, email: string, stream: SuppressionStream) =>
  suppressions(org).find(idOf(email, stream));

/** Who of many gets these mails. One question for each would hold everybody up. */
export function withoutBlocked<Person extends { email: string }>(
  org: Org,
  people: Person[],
  stream: 'relay' | 'campaigns',
) {
  const idsOf = ({ email }: Person) => [idOf(email, 'both'), idOf(email, stream)];
  const found = suppressions(org).where({}, { among: { id: people.flatMap(idsOf) } });
  const blocked = new Set(found.map(({ id }) => id));
  return people.filter((person) => !idsOf(person).some((id) => blocked.has(id)));
}

/** Why an address gets none of these mails, if so. */
export const reasonAgainst = (org: Org, email: string, stream: 'relay' | 'campaigns'): string | undefined =>
  (findSuppression(org, email, 'both') ?? findSuppression(org, email, stream))?.reason;
