import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { IconButton } from '@/ui/IconButton';
import { SideMenu } from '@/ui/page/SideMenu';

import { useCalendarStore } from './calendar.store';
import { DashedNote } from './DashedNote';
import { stepMonth } from './dates';
import { formatMonthHeader } from './format';
import { MiniMonth } from './MiniMonth';
import { CALENDAR_VIEWS } from './views';

type Props = {
  /** What the days of the small month are marked for. */
  events?: CalendarEvent[];
  onClose: () => void;
  onNew: () => void;
  /** Is called when a day or a view has been chosen, which the calendar shows. */
  onPicked?: () => void;
};

/** The calendar's menu over one of its screens: a new event, a day, a view, or another app. */
export function CalendarMenu({ events = [], onClose, onNew, onPicked }: Props) {
  const styles = useStyles();
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const now = useCalendarStore((s) => s.now);
  const setMode = useCalendarStore((s) => s.setMode);
  const setAnchor = useCalendarStore((s) => s.setAnchor);
  const turn = (by: 1 | -1) => {
    const month = stepMonth(anchor, by);
    setAnchor(month);
    sayAloud(formatMonthHeader(month));
  };
  const closing = (act?: () => void) => {
    onClose();
    act?.();
  };
  const views = CALENDAR_VIEWS.map((view) => ({
    label: view.label,
    isCurrent: view.mode === mode,
    onPress: () => {
      setMode(view.mode);
      onPicked?.();
    },
  }));
  return (
    <SideMenu
      title="Calendar"
      closeLabel="Close calendar menu"
      onClose={onClose}
      groups={[{ title: 'Views', entries: views }]}
      foot={<DashedNote text="Times show in your own time zone." />}
    >
      <AccentButton title="New event" onPress={() => closing(onNew)} />
      <View>
        <View style={styles.month}>
          <Text style={styles.monthName}>{formatMonthHeader(anchor)}</Text>
          <IconButton icon={ChevronLeft} label="Previous month" onPress={() => turn(-1)} />
          <IconButton icon={ChevronRight} label="Next month" onPress={() => turn(1)} />
        </View>
        <MiniMonth
          anchor={anchor}
          events={events}
          now={now}
          onPick={(day) => {
            setAnchor(day);
            closing(onPicked);
          }}
        />
      </View>
    </SideMenu>
  );
}

const useStyles = paletteStyles((c) => ({
  month: { flexDirection: 'row', alignItems: 'center' },
  monthName: { ...typography.text, flex: 1, fontWeight: '700', color: c.text },
}));
