import type { ComponentProps } from 'react';

import { Page } from '@/ui/page/Page';

/** The frame of the address book's screens, all of which lead to the drawer. */
export const ContactsPage = (page: Omit<ComponentProps<typeof Page>, 'module' | 'lead'>) => (
  <Page module="Contacts" lead="menu" retry="Try again" {...page} />
);
