import { countEach } from '@/shared/basics/lists';
import type { Lead } from '@/shared/crm';

import { daysSince } from '../format';

/** Where the leads of the last 30 days came from, or all leads when there are none: the six most fruitful sources. */
export function sourcesOf(leads: Lead[]) {
  const recent = leads.filter(({ createdAt }) => daysSince(createdAt) <= 30);
  const shown = recent.length > 0 ? recent : leads;
  const counts = countEach(shown.map(({ source }) => source?.trim() || 'Not set'));
  const most = Math.max(1, ...counts.values());
  const sources = [...counts]
    .sort(([, one], [, other]) => other - one)
    .slice(0, 6)
    // A bar that is too short to see would look like none.
    .map(([name, count]) => ({ name, count, percent: Math.max(8, Math.round((100 * count) / most)) }));
  return { title: recent.length > 0 ? 'Lead sources (30 days)' : 'Lead sources', sources };
}
