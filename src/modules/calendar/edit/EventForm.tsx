import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useAuthStore } from '@/session/auth.store';
import type { CalendarEvent } from '@/shared/calendar';
import { confirm } from '@/ui/dialogs/dialogs';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { together } from '@/ui/loading/useAction';
import { InView } from '@/ui/page/InView';
import { Page } from '@/ui/page/Page';
import { QuietButton } from '@/ui/QuietButton';

import { CalendarMenu } from '../CalendarMenu';
import { CalendarMenuButton } from '../CalendarMenuButton';
import { useCalendarStore } from '../calendar.store';
import { endOf } from '../events';
import { DayPreview } from './DayPreview';
import type { Draft } from './draft';
import { EditorBar } from './EditorBar';
import { InviteCard } from './InviteCard';
import { NotesCard } from './NotesCard';
import { PlaceCard } from './PlaceCard';
import { TitleField } from './TitleField';
import { useDayEvents } from './useDayEvents';
import { useEventActions } from './useEventActions';
import { WhenCard } from './WhenCard';

type Props = {
  /** The event that is changed; without one a new event comes about. */
  event?: CalendarEvent;
  /** What the form holds at first. */
  start: () => Draft;
};

export function EventForm({ event, start }: Props) {
  const navigation = useNavigation();
  const userId = useAuthStore((s) => s.user?.id);
  const [before] = useState(start);
  const form = useForm(before, event?.id ?? 'new');
  const { values: draft, change } = form;
  const [menuOpen, setMenuOpen] = useState(false);

  const now = useCalendarStore((s) => s.now);
  const tells = event !== undefined && event.attendees.length > 1 && endOf(event) > now;

  const dayEvents = useDayEvents(draft.day);

  const leave = useUnsaved(form);
  const { save, remove } = useEventActions({ event, form, leave });
  const steps = together(save, remove);
  const closeMenu = () => setMenuOpen(false);
  const startAnother = () =>
    navigation.dispatch(StackActions.replace('EventEdit', { defaultStartAt: new Date().toISOString() }));
  const askToRemove = async () => {
    const message = draft.title || 'This event';
    if (await confirm({ title: 'Delete this event?', message, action: 'Delete' })) remove.run();
  };

  return (
    <Page
      module="Calendar"
      title={event ? 'Edit event' : 'New event'}
      lead={<CalendarMenuButton onPress={() => setMenuOpen(true)} />}
      head={
        <EditorBar
          canSave={draft.title.trim() !== ''}
          saving={save.running}
          busy={steps.running}
          onCancel={leave}
          onSave={save.run}
        />
      }
      error={steps.error}
    >
      <InView of={event ? null : 'new'}>
        <TitleField draft={draft} change={change} />
      </InView>
      <WhenCard draft={draft} change={change} />
      <PlaceCard draft={draft} change={change} />
      <InviteCard draft={draft} tells={tells} change={change} />
      <NotesCard draft={draft} change={change} isBooked={event?.isBooked} />
      {event && event.organizerId === userId && (
        <QuietButton
          title="Delete event"
          danger
          loading={remove.running}
          disabled={steps.running}
          onPress={askToRemove}
        />
      )}
      <DayPreview draft={draft} events={dayEvents} selfId={event?.id} />
      {menuOpen && (
        <CalendarMenu events={dayEvents} onClose={closeMenu} onNew={startAnother} onPicked={navigation.goBack} />
      )}
    </Page>
  );
}
