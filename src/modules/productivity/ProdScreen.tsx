import type { ComponentProps } from 'react';

import { Page } from '@/ui/page/Page';

type Props = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & {
  /** What the page is called, under the product. */
  page: string;
};

/** The frame of the productivity pages. */
export const ProdScreen = ({ page, ...rest }: Props) => (
  <Page module="Productivity" title={page} lead="menu" {...rest} />
);
