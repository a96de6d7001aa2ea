import type { FocusEvent } from 'react';

import type * as Phone from './selectedByKeys';

/** Makes a text a stop for Tab, which selects it. */
export const selectedByKeys: typeof Phone.selectedByKeys = {
  role: 'group',
  tabIndex: 0,
  onFocus: ({ currentTarget }: FocusEvent) => getSelection()?.selectAllChildren(currentTarget),
};
