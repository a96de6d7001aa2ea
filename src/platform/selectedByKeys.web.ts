import type { FocusEvent } from 'react';

import type * as Phone from './selectedByKeys';

/** Keys come to it and find it selected. */
export const selectedByKeys: typeof Phone.selectedByKeys = {
  role: 'group',
  tabIndex: 0,
  onFocus: ({ currentTarget }: FocusEvent) => getSelection()?.selectAllChildren(currentTarget),
};
