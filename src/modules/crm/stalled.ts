import type { Deal } from '@/shared/crm';

import { daysSince } from './format';

/** Nobody has touched it for more than a week. */
export const isStalled = ({ outcome, updatedAt }: Pick<Deal, 'outcome' | 'updatedAt'>) =>
  outcome === 'open' && daysSince(updatedAt) > 7;
