import { MINUTE } from '@/shared/basics/durations';

import { now } from './clock';
import { refuse } from './refusals';

type Counts = Map<string, { tries: number; until: number }>;
const all: Counts[] = [];

/** Lets everybody try anew, for tests. */
export const clearRateLimits = () => {
  for (const counts of all) counts.clear();
};

/** A rate limit for each person or address. It counts in memory, since a refused request leaves nothing in the store. */
export function rateLimit({ most, minutes }: { most: number; minutes: number }) {
  const counts: Counts = new Map();
  all.push(counts);
  return {
    count: (who: string) => {
      const time = now().getTime();
      // The counts stand in the order in which they end, so the search for old ones is short.
      for (const [key, { until }] of counts) {
        if (until > time) break;
        counts.delete(key);
      }
      const { tries, until } = counts.get(who) ?? { tries: 0, until: time + minutes * MINUTE };
      const wait = Math.ceil((until - time) / MINUTE);
      if (tries >= most)
        refuse(429, `Too many tries. Wait ${wait === 1 ? 'a minute' : `${wait} minutes`}, then try again.`);
      counts.set(who, { tries: tries + 1, until });
    },
    /** Takes some of the counted tries back, or all of them. */
    forgive: (who: string, tries = most) => {
      const count = counts.get(who);
      if (count) counts.set(who, { ...count, tries: Math.max(0, count.tries - tries) });
    },
  };
}
