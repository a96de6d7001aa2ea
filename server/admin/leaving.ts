/*
 * Goes through the modules one after another when a person leaves. The first calls take nobody but
 * the leaver and end their part in a module; from the notes on, the calls also name who receives
 * something. For modules with a list of their own people, successorIn starts from the heir and
 * settles who takes over there, so one departure can have several successors. The leaver comes off
 * the lists of module people last, after all hand-overs.
 */
import type { SessionUser } from '@/shared';

import { handOverServices } from '../bookings/services';
import { handOverEvents } from '../calendar/leaving';
import { forgetCalendar } from '../calendar/subscriptions';
import { leaveSpaces } from '../chat/spaces';
import { leaveBook } from '../contacts/contacts';
import { removeGroupsOf } from '../contacts/groups';
import { modulePeople } from '../core/access';
import { successorIn } from '../core/people';
import type { Org } from '../core/store';
import { handOverDeals } from '../crm/deals';
import { handOverDrive } from '../drive/leaving';
import { handOverGoals } from '../goals/goals';
import { leaveMailbox } from '../mail/mailbox';
import { handOverRecordings } from '../meet/recordings';
import { handOverRooms } from '../meet/rooms';
import { removeNotesOf } from '../notes/notes';
import { handOverItems } from '../projects/workItems';
import { handOverFiles } from '../suiteFiles/sharing';
import { leaveTickets } from '../support/tickets';
import { handOverSpaces } from '../wiki/spaces';
import { forgetReader } from './addresses';

/** Takes somebody out of everything here. What colleagues go on working with belongs to somebody else from then on. */
export function takeLeave(org: Org, leaver: SessionUser, heir: SessionUser) {
  const { id } = leaver;
  forgetReader(org, id);
  leaveSpaces(org, leaver);
  leaveBook(org, id);
  removeGroupsOf(org, id);
  forgetCalendar(org, id);
  leaveMailbox(org, id);
  leaveTickets(org, leaver);
  removeNotesOf(org, id, heir.id);
  // The wiki is given the bare id of its successor, while the calls below it take the whole
  // person.
  handOverSpaces(org, id, successorIn(org, heir, 'wiki').id);
  handOverItems(org, id, successorIn(org, heir, 'projects'));
  handOverGoals(org, id, successorIn(org, heir, 'goals'));
  handOverDeals(org, id, successorIn(org, heir, 'crm'));
  handOverServices(org, id, successorIn(org, heir, 'bookings'));
  handOverDrive(org, leaver, heir);
  handOverFiles(org, id, successorIn(org, heir, 'productivity'));
  handOverRecordings(org, id, heir.id);
  handOverRooms(org, leaver, heir); // Before the events: a meeting follows the event of its own host.
  handOverEvents(org, leaver, heir);
  // Writes back each module's entry, also where the leaver was not on its list.
  for (const module of modulePeople(org).all())
    modulePeople(org).put({ ...module, userIds: module.userIds.filter((userId) => userId !== id) });
}
