import type { SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { comingEvents, heirOf, passOn } from './events';
import { callOffEvent } from './invitations';

/**
 * Takes somebody who leaves out of all that is still to come. What they had planned goes to somebody else. What was
 * private and has no colleague in it is called off: nobody else is to read it.
 */
export function handOverEvents(org: Org, leaver: SessionUser, heir: SessionUser) {
  for (const event of comingEvents(org, leaver)) {
    const next = event.organizerId === leaver.id ? heirOf(org, event, leaver, heir) : heir;
    if (next) passOn(org, event, leaver, next);
    else callOffEvent(org, leaver, event.id, {});
  }
}
