/*
 * Ties each article filter to its label, its empty text, the publish state it asks for and the
 * number on its chip.
 */
import type { ArticleList } from '@/shared/support';

type Filter = { label: string; empty: string; published?: boolean; count: (counts: ArticleList) => number };

export const FILTERS: Record<'all' | 'drafts' | 'published', Filter> = {
  all: { label: 'All', empty: 'No articles yet.', count: ({ drafts, published }) => drafts + published },
  drafts: { label: 'Drafts', empty: 'No drafts.', published: false, count: ({ drafts }) => drafts },
  published: {
    label: 'Published',
    empty: 'Nothing published yet.',
    published: true,
    // published is a number here, taken from the list's counts, and not the true above it.
    count: ({ published }) => published,
  },
};

export type ArticleFilter = keyof typeof FILTERS;
