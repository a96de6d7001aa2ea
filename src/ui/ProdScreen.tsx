import type { ComponentProps } from 'react';

import { Page } from './Page';

type Props = Omit<ComponentProps<typeof Page>, 'module' | 'title' | 'lead'> & {
  /** What the page is called, under the product. */
  page: string;
  product?: string;
  /** The button at the left leads back and opens no drawer. */
  back?: boolean;
};

/** The frame of the productivity pages and of the notes. */
export const ProdScreen = ({ page, product = 'Productivity', back = false, ...rest }: Props) => (
  <Page module={product} title={page} lead={back ? 'back' : 'menu'} {...rest} />
);
