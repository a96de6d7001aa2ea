import { StyleSheet, Text, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { monthCells } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { labelDay } from '../format';

type Props = { month: Date; openDays: string[]; chosen?: string; onChoose: (day: string) => void };

/** A month whose open days can be chosen. For keys it is one stop. */
export function MonthGrid({ month, openDays, chosen, onChoose }: Props) {
  const styles = useStyles();
  const isOpen = (day: string) => openDays.includes(day);
  return (
    <View style={layout.grid} {...choicesKeys(7)}>
      {[...'MTWTFSS'].map((letter, weekday) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two weekdays share a letter, and none ever moves.
        <Text key={weekday} aria-hidden style={[layout.cell, styles.weekday]}>
          {letter}
        </Text>
      ))}
      {monthCells(month).map((day, place) => {
        // biome-ignore lint/suspicious/noArrayIndexKey: the empty places before the first day have nothing else.
        if (!day) return <View key={place} style={layout.cell} />;
        return (
          <Tappable
            key={day}
            label={labelDay(day)}
            aria-selected={day === chosen}
            disabled={!isOpen(day)}
            {...choiceKeys(day === chosen)}
            onPress={() => onChoose(day)}
            style={layout.cell}
          >
            <View style={[layout.ground, isOpen(day) && styles.open, day === chosen && styles.chosen]} />
            <Text style={[styles.number, isOpen(day) && styles.openNumber, day === chosen && styles.chosenNumber]}>
              {Number(day.slice(8))}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

const layout = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  ground: { position: 'absolute', inset: 1, borderRadius: 10 },
  cell: { width: `${100 / 7}%`, height: 36, alignItems: 'center', justifyContent: 'center' },
});

const useStyles = paletteStyles((c) => ({
  weekday: { ...typography.note, lineHeight: 36, textAlign: 'center', fontWeight: '700', color: c.muted },
  number: { ...typography.detail, color: c.muted },
  open: { backgroundColor: c.sel },
  openNumber: { fontWeight: '700', color: c.text },
  chosen: { backgroundColor: GOLD },
  chosenNumber: { color: ON_GOLD },
}));
