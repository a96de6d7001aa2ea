import type { ComponentProps } from 'react';

import { Page } from '@/ui/page/Page';

/** The frame of the project screens. */
export const WorkPage = (props: Omit<ComponentProps<typeof Page>, 'module' | 'menuLabel'>) => (
  <Page module="Work Management" menuLabel="Work menu" {...props} />
);
