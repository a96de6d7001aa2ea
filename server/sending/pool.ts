import type { DedicatedIpStatus } from '@/shared';

import type { Org } from '../core/store';

/** The address (IP) that an organisation's mail leaves from: a shared one, or one of its own, which warms up for some days. */
type Pool = { id: 'own'; status: DedicatedIpStatus; warmupDay: number };

const pools = (org: Org) => org.records<Pool>('sending-pool');

export const poolOf = (org: Org): Pool => pools(org).find('own') ?? { id: 'own', status: 'none', warmupDay: 0 };

export const changePool = (org: Org, changes: Partial<Pool>) => pools(org).put({ ...poolOf(org), ...changes });
