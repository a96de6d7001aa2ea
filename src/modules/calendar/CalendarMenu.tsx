import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Modal, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { IconButton } from '@/ui/IconButton';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';
import { useBrowserBack } from '@/ui/useBrowserBack';

import { DashedNote } from './DashedNote';
import { formatMonthHeader } from './format';
import { MiniMonth } from './MiniMonth';
import { CALENDAR_VIEWS, type CalendarViewMode } from './views';

type Props = {
  anchor: Date;
  mode: CalendarViewMode;
  events: CalendarEvent[];
  now: Date;
  onClose: () => void;
  onNew: () => void;
  onPickDay: (day: Date) => void;
  onShiftMonth: (step: -1 | 1) => void;
  onPickMode: (mode: CalendarViewMode) => void;
  onOpenApps: () => void;
};

/** The calendar's own side menu: a new event, a day, a view, or another app. */
export function CalendarMenu(props: Props) {
  const { anchor, mode, events, now, onClose, onNew, onPickDay, onShiftMonth, onPickMode, onOpenApps } = props;
  const styles = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  useBrowserBack(onClose);
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <Pressable role="button" accessibilityLabel="Close calendar menu" style={styles.backdrop} onPress={onClose} />
      <View style={[styles.panel, { paddingTop: top + 18, paddingBottom: Math.max(bottom, 16) }]}>
        <ScrollView contentContainerStyle={styles.content}>
          <Text role="heading" style={styles.title}>
            Calendar
          </Text>
          <AccentButton title="New event" onPress={onNew} />
          <View style={styles.month}>
            <Text style={styles.monthName}>{formatMonthHeader(anchor)}</Text>
            <IconButton icon={ChevronLeft} label="Previous month" onPress={() => onShiftMonth(-1)} />
            <IconButton icon={ChevronRight} label="Next month" onPress={() => onShiftMonth(1)} />
          </View>
          <MiniMonth anchor={anchor} events={events} now={now} onPick={onPickDay} />
          <View style={styles.views}>
            <Kicker text="Views" />
          </View>
          {CALENDAR_VIEWS.map((view) => (
            <MenuRow
              key={view.mode}
              label={view.label}
              current={view.mode === mode}
              onPress={() => onPickMode(view.mode)}
            />
          ))}
          <Tappable label="Open menu" testID="open-menu" onPress={onOpenApps} style={styles.row}>
            <Text style={[styles.rowLabel, styles.link]}>All apps</Text>
          </Tappable>
        </ScrollView>
        <DashedNote text="Times show in your own time zone." />
      </View>
    </Modal>
  );
}

function MenuRow({ label, current, onPress }: { label: string; current: boolean; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Tappable label={label} aria-selected={current} onPress={onPress} style={[styles.row, current && styles.current]}>
      <Text style={[styles.rowLabel, current && styles.currentLabel]}>{label}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3,6,16,0.62)' },
  panel: { flex: 1, width: '86%', maxWidth: 340, paddingHorizontal: spacing.lg, backgroundColor: c.nav },
  content: { paddingBottom: spacing.lg },
  title: { marginBottom: spacing.lg, fontSize: 22, fontWeight: '700', color: c.text },
  month: { flexDirection: 'row', alignItems: 'center', marginTop: spacing.md },
  monthName: { flex: 1, fontSize: 15, fontWeight: '700', color: c.text },
  views: { paddingVertical: spacing.sm },
  row: { justifyContent: 'center', minHeight: 44, paddingHorizontal: spacing.md, borderRadius: 10 },
  rowLabel: { fontSize: 15, color: c.text },
  current: { backgroundColor: c.sel },
  currentLabel: { fontWeight: '700' },
  link: { fontWeight: '600', color: c.link },
}));
