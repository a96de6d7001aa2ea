import { adminMenu } from '@/modules/admin/menu';
import { bookingsMenu } from '@/modules/bookings/menu';
import { calendarMenu } from '@/modules/calendar/menu';
import { campaignsMenu } from '@/modules/campaigns/menu';
import { chatMenu } from '@/modules/chat/menu';
import { contactsMenu } from '@/modules/contacts/menu';
import { crmMenu } from '@/modules/crm/menu';
import { driveMenu } from '@/modules/drive/menu';
import { formsMenu } from '@/modules/forms/menu';
import { mailMenu } from '@/modules/mail/menu';
import { meetMenu } from '@/modules/meet/menu';
import { notesMenu } from '@/modules/notes/menu';
import { portalMenu } from '@/modules/portal/menu';
import { productivityMenu } from '@/modules/productivity/menu';
import { relayMenu } from '@/modules/relay/menu';
import { shopMenu } from '@/modules/shop/menu';
import { supportMenu } from '@/modules/support/menu';
import { wikiMenu } from '@/modules/wiki/menu';
import { workMenu } from '@/modules/work/menu';
import type { ModuleMenu } from '@/ui/page/moduleMenu';

import type { ModuleRoutes } from './routes';

/** What the entries of the drawer open. */
export const menus: { [Name in keyof ModuleRoutes]: ModuleMenu<ModuleRoutes[Name]> } = {
  mail: mailMenu,
  chat: chatMenu,
  meet: meetMenu,
  contacts: contactsMenu,
  drive: driveMenu,
  calendar: calendarMenu,
  notes: notesMenu,
  productivity: productivityMenu,
  projects: workMenu,
  support: supportMenu,
  marketing: campaignsMenu,
  relay: relayMenu,
  shop: shopMenu,
  crm: crmMenu,
  portal: portalMenu,
  wiki: wikiMenu,
  forms: formsMenu,
  bookings: bookingsMenu,
  admin: adminMenu,
};
