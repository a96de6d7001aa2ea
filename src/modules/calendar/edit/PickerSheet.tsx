import { useRef } from 'react';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { useFontScale } from '@/platform/useFontScale';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Sheet } from '@/ui/dialogs/Sheet';
import { Tappable } from '@/ui/Tappable';

import { dayKey, monthGridDays, sameDay, timesIn } from '../dates';
import { formatClock, formatFullDay } from '../format';

const TITLES = { date: 'Date', start: 'Starts', end: 'Ends' };
export type PickerKind = keyof typeof TITLES;

type Props = {
  kind: PickerKind;
  day: Date;
  time: Date;
  onClose: () => void;
  onDay: (day: Date) => void;
  onTime: (time: Date) => void;
};

/** Picks the day, the start or the end of an event. */
export function PickerSheet({ kind, day, time, onClose, onDay, onTime }: Props) {
  const closing = (pick: (date: Date) => void) => (date: Date) => {
    pick(date);
    onClose();
  };
  return (
    <Sheet title={TITLES[kind]} onClose={onClose}>
      {kind === 'date' ? <Days day={day} onPick={closing(onDay)} /> : <Times time={time} onPick={closing(onTime)} />}
    </Sheet>
  );
}

function Days({ day: chosen, onPick }: { day: Date; onPick: (day: Date) => void }) {
  const styles = useStyles();
  return (
    <View style={styles.days} {...choicesKeys(7)}>
      {monthGridDays(chosen).map((day) => {
        const isChosen = sameDay(day, chosen);
        const isOutside = day.getMonth() !== chosen.getMonth();
        return (
          <Tappable
            key={dayKey(day)}
            label={formatFullDay(day)}
            aria-selected={isChosen}
            {...choiceKeys(isChosen)}
            onPress={() => onPick(day)}
            style={[styles.day, isChosen && styles.chosen]}
          >
            <Text style={[styles.number, isOutside && styles.outside, isChosen && styles.chosenText]}>
              {day.getDate()}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

/** The width of "12:55 PM". */
const CLOCK = 56;

/** In how many columns the times of an hour can be read. */
function useColumns() {
  const { width } = useWindowDimensions();
  const room = (width - 2 * spacing.sm) / (CLOCK * useFontScale());
  return [6, 4, 3].find((columns) => columns <= room) ?? 2;
}

function Times({ time: chosen, onPick }: { time: Date; onPick: (time: Date) => void }) {
  const styles = useStyles();
  const scroll = useRef<ScrollView>(null);
  const columns = useColumns();
  const fives = Array.from({ length: 12 }, (_, index) => index * 5);
  const minutes = [...new Set([...fives, chosen.getMinutes()])].sort((a, b) => a - b);
  return (
    <ScrollView ref={scroll} keyboardShouldPersistTaps="handled" style={styles.times} {...choicesKeys(minutes.length)}>
      {Array.from({ length: 24 }, (_, hour) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: the index is the hour.
          key={hour}
          style={styles.hour}
          onLayout={({ nativeEvent: { layout } }) => {
            if (hour === chosen.getHours()) scroll.current?.scrollTo({ y: layout.y, animated: false });
          }}
        >
          {timesIn(chosen, hour, minutes).map((time) => {
            const minute = time.getMinutes();
            const isChosen = hour === chosen.getHours() && minute === chosen.getMinutes();
            return (
              <Tappable
                key={minute}
                label={formatClock(time)}
                aria-selected={isChosen}
                ref={isChosen ? keysGoTo : undefined}
                onPress={() => onPick(time)}
                style={[styles.time, { width: `${100 / columns}%` }, isChosen && styles.chosen]}
              >
                <Text
                  style={[
                    styles.clock,
                    minute === 0 && styles.fullHour,
                    minute % 30 !== 0 && styles.between,
                    isChosen && styles.chosenText,
                  ]}
                >
                  {formatClock(time)}
                </Text>
              </Tappable>
            );
          })}
        </View>
      ))}
    </ScrollView>
  );
}

const useStyles = paletteStyles((c) => ({
  days: { flexDirection: 'row', flexWrap: 'wrap', padding: spacing.md },
  day: { alignItems: 'center', justifyContent: 'center', width: `${100 / 7}%`, minHeight: 44, borderRadius: 12 },
  number: { ...typography.body, color: c.text },
  outside: { color: c.muted },
  times: { maxHeight: 280, paddingHorizontal: spacing.sm },
  hour: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: spacing.xs },
  time: { alignItems: 'center', justifyContent: 'center', minHeight: 44, borderRadius: 10 },
  clock: { ...typography.note, fontVariant: ['tabular-nums'], color: c.text },
  between: { color: c.muted },
  fullHour: { fontWeight: '700' },
  chosen: { backgroundColor: c.accent },
  chosenText: { fontWeight: '700', color: c.onAccent },
}));
