import type { ComponentProps, ReactNode } from 'react';

import type { LoadState } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';
import { useTopOnFocus } from '@/ui/page/useTopOnFocus';

type Props = {
  page: string;
  /** The button at the left. A page that the drawer does not open leads back, too. */
  lead?: 'menu' | 'both';
  right?: ReactNode;
  loaded?: LoadState;
  error: string | null;
  /** The content's name. Another content begins at its top. */
  content?: string;
  rows?: ComponentProps<typeof Page>['rows'];
  children: ReactNode;
};

/** The frame of Meet's pages. */
export const MeetScreen = ({ page, lead = 'menu', content, ...frame }: Props) => (
  <Page module="Meet" title={page} lead={lead} menuLabel="Meet menu" scroller={useTopOnFocus(content)} {...frame} />
);
