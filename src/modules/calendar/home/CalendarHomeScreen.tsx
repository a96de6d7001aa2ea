import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { DetailsButton } from '@/ui/DetailsButton';
import { Covered } from '@/ui/page/Covered';
import { Page } from '@/ui/page/Page';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { CalendarMenu } from '../CalendarMenu';
import { CalendarMenuButton } from '../CalendarMenuButton';
import { keepLoaded, useCalendarStore } from '../calendar.store';
import { startForNew } from '../edit/draft';
import { formatMonthName } from '../format';
import type { CalendarRoutes, CalendarScreenProps } from '../routes';
import { CALENDAR_VIEWS } from '../views';
import { CalendarContent } from './CalendarContent';
import { CalendarToolbar } from './CalendarToolbar';
import { DetailsSheet } from './DetailsSheet';

export function CalendarHomeScreen({ route, navigation }: CalendarScreenProps<'CalendarHome'>) {
  const { params } = route;
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const events = useCalendarStore((s) => s.events);
  const setModeFromPath = useCalendarStore((s) => s.setModeFromPath);

  const [menuOpen, setMenuOpen] = useState(false);
  const [sheetOpen, setSheetOpen] = useState(false);
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const closeSheet = () => setSheetOpen(false);
  const closeMenu = () => setMenuOpen(false);

  // Each choice in the drawer brings new params, also when it is the same entry again.
  useEffect(() => {
    if (params) setModeFromPath(params.path ?? '');
  }, [params, setModeFromPath]);
  useFocusEffect(keepLoaded);
  useSystemBack(sheetOpen, closeSheet);

  const openMenu = () => {
    closeSheet();
    setMenuOpen(true);
  };
  const selectEvent = ({ id }: CalendarEvent) => {
    setSelectedId(id);
    setSheetOpen(true);
  };
  const openEvent = ({ id }: CalendarEvent) => {
    closeSheet();
    navigation.navigate('EventDetail', { id });
  };
  const openEditor = (about: CalendarRoutes['EventEdit']) => {
    closeSheet();
    navigation.navigate('EventEdit', about);
  };
  const openCreate = (date: Date) => openEditor({ defaultStartAt: startForNew(date).toISOString() });

  const details = mode === 'month' ? `${formatMonthName(anchor)} at a glance` : 'Event details';

  return (
    <Page
      fills
      module="Calendar"
      title={CALENDAR_VIEWS.find((view) => view.mode === mode)?.label ?? 'Calendar'}
      lead={<CalendarMenuButton onPress={openMenu} />}
      right={
        <DetailsButton
          testID="calendar-details"
          label={details}
          spoken={`Show ${details}`}
          open={sheetOpen}
          onPress={() => setSheetOpen(!sheetOpen)}
        />
      }
    >
      {/* The focus moves here when somebody opens an event by keys, so that they hear what has opened. */}
      <View role="group" accessibilityLabel={sheetOpen ? details : undefined} style={{ flex: 1 }}>
        <Covered covered={sheetOpen} style={{ flex: 1 }}>
          <CalendarToolbar />
          <CalendarContent selectedId={selectedId} onSelect={selectEvent} />
        </Covered>
        {sheetOpen && (
          <DetailsSheet
            selected={events.find(({ id }) => id === selectedId)}
            onSelect={selectEvent}
            onOpen={openEvent}
            onEdit={({ id }) => openEditor({ id })}
            onDuplicate={({ id }) => openEditor({ duplicateOf: id })}
            onCreate={openCreate}
          />
        )}
      </View>
      {menuOpen && <CalendarMenu events={events} onClose={closeMenu} onNew={() => openCreate(anchor)} />}
    </Page>
  );
}
