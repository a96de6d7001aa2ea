import type { SuppressionStream } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';

/** A block, which keeps one kind of mail, or all of it, from an address. */
type Suppression = {
  id: string;
  email: string;
  stream: SuppressionStream;
  reason: string;
  at: string;
  /** The reason that counts again once a colleague has taken back their own block. */
  behind?: string;
};

/** The reason "blocked by a colleague". Nobody else takes that back. */
export const BY_HAND = 'manual';
/** The reason "has left". They may come back. */
export const LEFT = 'unsubscribed';

const suppressions = (org: Org) => org.records<Suppression>('suppression');

const idOf = (email: string, stream: SuppressionStream) => `${stream} ${email.toLowerCase()}`;

/**
 * Blocks an address. People who have left may come back; after a complaint or a bounce nobody does, whatever links they
 * follow later.
 */
export function suppress(org: Org, email: string, stream: SuppressionStream, reason: string) {
  const block = findSuppression(org, email, stream);
  const isByHand = block?.reason === BY_HAND;
  if (reason === LEFT && (isByHand ? block.behind : block)) return;
  const why = isByHand ? { reason: BY_HAND, behind: reason } : { reason };
  suppressions(org).put({ id: idOf(email, stream), email, stream, at: now().toISOString(), ...why });
}

export function blockByHand(org: Org, email: string, stream: SuppressionStream) {
  const behind = findSuppression(org, email, stream)?.reason;
  const id = idOf(email, stream);
  suppressions(org).put({ id, email, stream, at: now().toISOString(), reason: BY_HAND, behind });
}

export function allowAgain(org: Org, email: string, stream: SuppressionStream) {
  const block = findSuppression(org, email, stream);
  if (block?.behind) suppressions(org).put({ ...block, reason: block.behind, behind: undefined });
  else suppressions(org).remove(idOf(email, stream));
}

/** Every block, the latest first. */
export const listSuppressions = (org: Org) => suppressions(org).where({}, { by: 'at', descending: true });

export const findSuppression = (org: Org, email: string, stream: SuppressionStream) =>
  suppressions(org).find(idOf(email, stream));

/** Leaves out people who are blocked, in one question: one for each would hold everybody up. */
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

/** The reason why an address gets none of these mails, if so. */
export const reasonAgainst = (org: Org, email: string, stream: 'relay' | 'campaigns'): string | undefined =>
  (findSuppression(org, email, 'both') ?? findSuppression(org, email, stream))?.reason;
