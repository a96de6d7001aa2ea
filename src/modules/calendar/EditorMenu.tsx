import { DrawerActions, StackActions, useNavigation } from '@react-navigation/native';

import type { CalendarEvent } from '@/shared/calendar';

import { CalendarMenu } from './CalendarMenu';
import { useCalendarStore } from './calendar.store';
import { stepMonth } from './dates';

type Props = {
  /** Those of the event's day, as far as they are known. */
  events?: CalendarEvent[];
  onClose: () => void;
  onLeave: () => void;
};

/** The calendar's menu over the editor: what is chosen there leaves the editor. */
export function EditorMenu({ events = [], onClose, onLeave }: Props) {
  const navigation = useNavigation();
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const now = useCalendarStore((s) => s.now);
  const setMode = useCalendarStore((s) => s.setMode);
  const setAnchor = useCalendarStore((s) => s.setAnchor);
  return (
    <CalendarMenu
      anchor={anchor}
      mode={mode}
      events={events}
      now={now}
      onClose={onClose}
      onNew={() => {
        onClose();
        navigation.dispatch(StackActions.replace('EventEdit', { defaultStartAt: new Date().toISOString() }));
      }}
      onPickDay={(day) => {
        setAnchor(day);
        onLeave();
      }}
      onShiftMonth={(step) => setAnchor(stepMonth(anchor, step))}
      onPickMode={(picked) => {
        setMode(picked);
        onLeave();
      }}
      onOpenApps={() => {
        onClose();
        navigation.dispatch(DrawerActions.openDrawer());
      }}
    />
  );
}
