import { DrawerActions, useNavigation } from '@react-navigation/native';

import type { CalendarEvent } from '@/shared/calendar';

import { CalendarMenu } from './CalendarMenu';
import { useCalendarStore } from './calendar.store';
import { stepMonth } from './dates';

type Props = {
  /** What the days of the small month are marked for. */
  events?: CalendarEvent[];
  onClose: () => void;
  onNew: () => void;
  /** A day or a view has been chosen, and the calendar shows it. */
  onPicked?: () => void;
};

/** The calendar's menu over one of its screens. */
export function SideMenu({ events = [], onClose, onNew, onPicked }: Props) {
  const navigation = useNavigation();
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const now = useCalendarStore((s) => s.now);
  const setMode = useCalendarStore((s) => s.setMode);
  const setAnchor = useCalendarStore((s) => s.setAnchor);
  const closing = (act?: () => void) => {
    onClose();
    act?.();
  };
  return (
    <CalendarMenu
      anchor={anchor}
      mode={mode}
      events={events}
      now={now}
      onClose={onClose}
      onNew={() => closing(onNew)}
      onPickDay={(day) => {
        setAnchor(day);
        closing(onPicked);
      }}
      onShiftMonth={(step) => setAnchor(stepMonth(anchor, step))}
      onPickMode={(picked) => {
        setMode(picked);
        closing(onPicked);
      }}
      onOpenApps={() => closing(() => navigation.dispatch(DrawerActions.openDrawer()))}
    />
  );
}
