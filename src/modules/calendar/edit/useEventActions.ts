import { useNavigation } from '@react-navigation/native';

import { apiClient } from '@/api/client';
import { goingOnFrom, requestFrom, seenBefore } from '@/api/goesOnFrom';
import { meetShareUrl } from '@/api/meet';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { CalendarEvent } from '@/shared/calendar';
import type { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';

import { useCalendarStore } from '../calendar.store';
import { startOf } from '../events';
import type { CalendarScreenProps } from '../routes';
import { type Draft, invitationsOf, invitedBy, problemOf, requestOf, samePeople, spanOf } from './draft';

const REMINDERS = [{ method: 'notification' as const, minutes: 15 }];

type Props = { event?: CalendarEvent; form: ReturnType<typeof useForm<Draft>>; leave: (go?: () => void) => void };

/** Saves what the editor holds, or deletes its event, and closes it then. */
export function useEventActions({ event, form, leave }: Props) {
  const { values: draft, change } = form;
  const { popToTop } = useNavigation<CalendarScreenProps<'EventEdit'>['navigation']>();
  const create = useCalendarStore((s) => s.create);
  const update = useCalendarStore((s) => s.update);
  const remove = useCalendarStore((s) => s.remove);
  const showSaved = useCalendarStore((s) => s.showSaved);

  async function meetingLink() {
    if (!draft.meetOn || draft.meetingLink) return draft.meetOn ? draft.meetingLink : null;
    const { start, end } = spanOf(draft);
    const room = await apiClient.createMeetRoom({
      title: draft.title.trim(),
      scheduled: true,
      scheduledStartAt: start.toISOString(),
      scheduledEndAt: end.toISOString(),
    });
    const link = meetShareUrl(room);
    change({ meetingLink: link }); // The draft keeps the room, so that the next try needs no other.
    return link;
  }

  return {
    save: useAction(
      () =>
        form.save(async (typed) => {
          const problem = problemOf(draft);
          if (problem) throw new Error(problem);
          const request = requestOf(draft, await meetingLink(), event);
          // The zone goes with the times that were chosen in it.
          const before = { ...draft, ...seenBefore(typed) };
          const { timezone: _, ...seen } = requestOf(before, event?.meetingLink ?? null, event);
          const attendees = invitationsOf(draft);
          if (!event) {
            const { visibility } = draft;
            const invitation = { ...request, visibility, attendeeIds: [], attendees, reminders: REMINDERS };
            await create(requestFrom(typed, () => invitation));
          } else {
            const isSame = samePeople(invitedBy(draft), before.attendees);
            const guests = { ...seen, attendees: invitationsOf(before) };
            await update(
              event.id,
              isSame ? goingOnFrom(seen, request) : goingOnFrom(guests, { ...request, attendees }),
            );
          }
          const { start } = spanOf(draft);
          // The calendar scrolls to the event's day and hour, where the person sees that it was saved.
          if (!event || start.getTime() !== startOf(event).getTime()) showSaved(start);
          // A new event shows in the calendar, and not on the page of the event that it was copied from.
          leave(event ? undefined : popToTop);
          sayAloud('Saved');
        }),
      'Could not save the event.',
    ),
    remove: useAction(async () => {
      if (event) await remove(event);
      leave(popToTop);
    }, 'Could not delete event.'),
  };
}
