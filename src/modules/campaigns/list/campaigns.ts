import type { Campaign } from '@/shared/marketing';
import { GOLD, HUES } from '@/theme/palettes';

export type Filter = 'all' | 'with an audience';

/** The campaigns on show, in the order in which they came. */
export function findCampaigns(campaigns: Campaign[], filter: Filter, query: string): Campaign[] {
  const wanted = query.trim().toLowerCase();
  return campaigns.filter(
    ({ name, subject, audienceId }) =>
      (filter === 'all' || audienceId) && [name, subject].some((text) => (text ?? '').toLowerCase().includes(wanted)),
  );
}

const isDraft = ({ status }: Campaign) => status === 'draft';

export const allLabel = (campaigns: Campaign[]) =>
  `${campaigns.every(isDraft) ? 'All drafts' : 'All'} ${campaigns.length}`;

export const shownLabel = (shown: number, campaigns: Campaign[]) =>
  `Showing ${shown} of ${campaigns.length}${campaigns.every(isDraft) ? ' · nothing has been sent' : ''}`;

const ACCENTS = [GOLD, HUES.blue, HUES.green, HUES.red];

/** The colour of a row goes by its place among those on show. */
export const accentAt = (index: number) => ACCENTS[index % ACCENTS.length];
