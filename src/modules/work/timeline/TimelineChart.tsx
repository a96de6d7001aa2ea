import { useEffect, useRef } from 'react';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';

import { formatDate } from '@/shared/days';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { InView } from '@/ui/InView';
import { useToday } from '@/ui/useToday';

import { aboutBar, type Bar, isLate, placeOf, type Scale, stretchOf, ticksOf } from './bars';

const RED = HUES.red;
const COLORS: Record<string, string> = { done: HUES.green, in_progress: HUES.blue };
const OTHERS = GOLD;
/** How much of the past shows beside today at first. */
const BEFORE = 120;
/** So many rows may stand empty above the present before the page moves down to it. */
const LITTLE = 3;

/** Over so many rows the dates stand again, so that a screen of a long chart always shows them. */
const ROWS_UNDER_DATES = 8;

const percent = (share: number) => `${share}%` as const;

/** Bars on an axis of time. It scrolls sideways, while the names of the items stay in view. */
export function TimelineChart({ bars, scale }: { bars: Bar[]; scale: Scale }) {
  const styles = useStyles();
  const chart = useRef<ScrollView>(null);
  const now = useToday();
  /** Names stand over their bars, however large their letters are. */
  const nameHeight = NAME * useWindowDimensions().fontScale;
  const row = { height: nameHeight + 26 };
  const stretch = stretchOf(bars, scale);
  const today = placeOf(now, stretch);
  const hasToday = today >= 0 && today <= 100;
  const start = hasToday ? (today * stretch.width) / 100 - BEFORE : 0;
  useEffect(() => chart.current?.scrollTo({ x: Math.max(0, start), animated: false }), [start]);
  const isSeen = ({ end }: Bar) => placeOf(end, stretch) * stretch.width > start * 100;
  /** How many rows have nothing to show where the chart opens. */
  const past = Math.max(0, bars.findIndex(isSeen));
  const name = (bar: Bar, index: number) => (
    <View
      key={bar.item.id}
      accessible
      role="img"
      aria-label={aboutBar(bar, now)}
      style={[row, index % ROWS_UNDER_DATES === 0 && styles.underDates]}
    >
      <Text numberOfLines={1} style={styles.name}>
        {bar.item.key} {bar.item.title}
      </Text>
    </View>
  );
  const dates = (
    <View aria-hidden style={styles.axis}>
      {ticksOf(stretch, scale).map((tick) => (
        <Text key={tick.getTime()} style={[styles.tick, { left: percent(placeOf(tick, stretch)) }]}>
          {formatDate(tick, { day: 'numeric', month: 'short' })}
        </Text>
      ))}
    </View>
  );
  return (
    <View style={styles.frame}>
      <ScrollView
        ref={chart}
        horizontal
        role="group"
        aria-label="Chart"
        contentContainerStyle={{ width: stretch.width, minWidth: '100%' }}
      >
        <View style={styles.chart}>
          {bars.map(({ item, start, end }, index) => {
            const left = placeOf(start, stretch);
            const color = COLORS[item.statusCategory ?? ''] ?? OTHERS;
            const place = { left: percent(left), width: percent(Math.max(2, placeOf(end, stretch) - left)) };
            return (
              <View key={item.id}>
                {index % ROWS_UNDER_DATES === 0 && dates}
                <View style={row}>
                  <View style={[styles.track, { marginTop: nameHeight + 2 }]}>
                    <View style={[styles.bar, place, { backgroundColor: color }, isLate(item, now) && styles.late]} />
                  </View>
                </View>
              </View>
            );
          })}
          {hasToday && <View style={[styles.today, { left: percent(today) }]} />}
        </View>
      </ScrollView>
      <View style={styles.names}>
        {bars.slice(0, past).map(name)}
        <InView of={past > LITTLE ? 'the present' : null}>
          {bars.slice(past).map((bar, index) => name(bar, past + index))}
        </InView>
      </View>
    </View>
  );
}

const AXIS = 24;
const NAME = 22;

const useStyles = paletteStyles((c) => ({
  frame: { marginHorizontal: -spacing.lg },
  chart: { flexGrow: 1 },
  axis: { height: AXIS },
  tick: { ...typography.caption, position: 'absolute', color: c.muted },
  underDates: { marginTop: AXIS },
  track: { height: 16, borderRadius: 8, backgroundColor: c.line },
  bar: { position: 'absolute', top: 2, height: 12, borderRadius: 6 },
  late: { borderWidth: 2, borderColor: RED },
  today: { position: 'absolute', top: 0, bottom: 0, width: 2, backgroundColor: RED },
  names: { position: 'absolute', top: 0, left: spacing.lg, right: spacing.lg, pointerEvents: 'none' },
  // They cover the line of today.
  name: { ...typography.detail, alignSelf: 'flex-start', lineHeight: NAME, color: c.text, backgroundColor: c.bg },
}));
