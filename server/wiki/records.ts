import type { WIKI_BLOCK_SOURCES, WIKI_PAGE_STATUSES } from '@/shared';

import { registerTexts } from '../core/records';
import type { Org } from '../core/store';

type Text = { title: string; body: string };

export type StoredPage = Text & {
  id: string;
  spaceId: string;
  status: (typeof WIKI_PAGE_STATUSES)[number];
  /** The text as it was last published, which readers see. */
  live: Text | null;
  ownerId: string;
  /** The person who has last handed it in for review. */
  submittedBy?: string;
  /** Only these people and the page's owner read a restricted page. */
  restricted: boolean;
  readerIds: string[];
  /** Data of other modules that the page shows. Phones send none, and a save keeps them. */
  blocks: { source: (typeof WIKI_BLOCK_SOURCES)[number]; label: string }[];
  /** When somebody last said that the page is true. */
  verifiedAt: string | null;
  /** The article that the help desk has of it. */
  articleId?: string;
  updatedAt: string;
};

/** A page without its texts. */
export type ListedPage = Omit<StoredPage, 'body' | 'live'> & { live: Pick<Text, 'title'> | null };

export const pages = (org: Org) => org.records<StoredPage>('wiki-page');
registerTexts<StoredPage>('wiki-page', ({ title, body, live }) => [title, body, live?.title, live?.body].join(' '));
