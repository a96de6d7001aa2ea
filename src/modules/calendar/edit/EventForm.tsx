import { StackActions, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, View } from 'react-native';

import { useAuthStore } from '@/session/auth.store';
import type { CalendarEvent } from '@/shared/calendar';
import { spacing } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { QuietButton } from '@/ui/QuietButton';
import { Screen } from '@/ui/Screen';
import { useAppNavigation } from '@/ui/useAppNavigation';
import { useIsOpen } from '@/ui/useIsOpen';
import { useUnsaved } from '@/ui/useUnsaved';
import { SideMenu } from '../SideMenu';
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
  const app = useAppNavigation();
  const isOpen = useIsOpen();
  const userId = useAuthStore((s) => s.user?.id);
  const page = useRef<ScrollView>(null);
  const [draft, setDraft] = useState(start);
  const [menuOpen, setMenuOpen] = useState(false);
  const change = (changes: Partial<Draft>) => setDraft((before) => ({ ...before, ...changes }));

  const dayEvents = useDayEvents(draft.day);

  const close = () => isOpen() && navigation.goBack();
  const { save, remove } = useEventActions({ event, draft, change, close });
  const busy = save.running || remove.running;
  const error = save.error ?? remove.error;
  useUnsaved(draft, busy);
  const closeMenu = () => setMenuOpen(false);
  const startAnother = () =>
    app.dispatch(StackActions.replace('EventEdit', { defaultStartAt: new Date().toISOString() }));
  const askToRemove = async () => {
    const message = draft.title || 'This event';
    if (await confirm({ title: 'Delete this event?', message, action: 'Delete' })) remove.run();
  };

  return (
    <Screen>
      <EditorBar
        isNew={!event}
        canSave={draft.title.trim() !== ''}
        saving={save.running}
        busy={busy}
        onMenu={() => setMenuOpen(true)}
        onCancel={close}
        onSave={save.run}
      />
      <KeyboardAvoidingView behavior="padding" style={{ flex: 1 }}>
        <ScrollView ref={page} keyboardShouldPersistTaps="handled" contentContainerStyle={form}>
          <TitleField draft={draft} change={change} />
          <WhenCard draft={draft} change={change} />
          <PlaceCard draft={draft} change={change} />
          <InviteCard draft={draft} change={change} />
          <NotesCard draft={draft} change={change} />
          {error && (
            // It may stand far below the button that was tapped.
            <View onLayout={({ nativeEvent }) => page.current?.scrollTo({ y: nativeEvent.layout.y - 300 })}>
              <ErrorLine text={error} />
            </View>
          )}
          {event && event.organizerId === userId && (
            <QuietButton title="Delete event" danger loading={remove.running} disabled={busy} onPress={askToRemove} />
          )}
          <DayPreview draft={draft} events={dayEvents} selfId={event?.id} />
        </ScrollView>
      </KeyboardAvoidingView>
      {menuOpen && <SideMenu events={dayEvents} onClose={closeMenu} onNew={startAnother} onPicked={app.goBack} />}
    </Screen>
  );
}

const form = { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl };
