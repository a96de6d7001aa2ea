import type { ReactNode } from 'react';

import { Page } from '@/ui/Page';

import { useTopOnFocus } from '@/ui/useTopOnFocus';

type Props = {
  page: string;
  right?: ReactNode;
  error: string | null;
  /** Names what the page shows. Another content begins at its top. */
  content?: string;
  children: ReactNode;
};

/** The frame of Meet's pages, all of which the drawer opens. */
export const MeetScreen = ({ page, content, ...frame }: Props) => (
  <Page module="Meet" title={page} lead="menu" menuLabel="Meet menu" scroller={useTopOnFocus(content)} {...frame} />
);
