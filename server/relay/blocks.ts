import type { output } from 'zod';

import { type addSuppressionSchema, maskEmail, type RelaySuppression, type removeSuppressionSchema } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { allowAgain, BY_HAND, blockByHand, findSuppression, LEFT, listSuppressions } from '../sending/suppressions';

/** All blocks. People see in full only the addresses that they have blocked themselves. */
export const listBlocks = (org: Org): RelaySuppression[] =>
  listSuppressions(org).map(({ email, stream, reason }) => ({
    email: reason === BY_HAND ? email : maskEmail(email),
    stream,
    reason,
  }));

export function addBlock(org: Org, { email, stream }: output<typeof addSuppressionSchema>) {
  const block = findSuppression(org, email, stream);
  // People who have left can come back by themselves, so a colleague may still block them.
  if (block && block.reason !== LEFT) refuse(409, `${email} is blocked already.`);
  blockByHand(org, email, stream);
}

export function removeBlock(org: Org, { email, stream }: output<typeof removeSuppressionSchema>) {
  const block = findSuppression(org, email, stream) ?? refuse(404, `${email} is no longer blocked.`);
  if (block.reason !== BY_HAND) refuse(409, 'Bounces, complaints and unsubscribes stay blocked.');
  allowAgain(org, email, stream);
}
