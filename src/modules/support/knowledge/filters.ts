import type { KbArticle } from '@/shared/support';

type Filter = { label: string; empty: string; shows: (article: KbArticle) => boolean };

export const FILTERS = {
  all: { label: 'All', empty: 'No articles yet.', shows: () => true },
  drafts: { label: 'Drafts', empty: 'No drafts.', shows: ({ published }) => !published },
  published: { label: 'Published', empty: 'Nothing published yet.', shows: ({ published }) => published },
} satisfies Record<string, Filter>;

export type ArticleFilter = keyof typeof FILTERS;
