/*
 * Draws the rows of the timeline in two layers: names that stay in view, and tracks with bars that
 * scroll sideways. Both layers take the height and margin of a row from the same place, which
 * keeps a name above its own bar. Bars and dates are set in per cent of the stretch, so they fit
 * whatever width the chart has.
 */
import { Text, View } from 'react-native';

import { formatDate } from '@/shared/basics/days';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, HUES } from '@/theme/palettes';
import { typography } from '@/theme/tokens';

import { aboutBar, type Bar, isLate, placeOf, type Scale, type Stretch, ticksOf } from './bars';
import { DATES, type Row } from './rows';

/** The height of a name in letters of the usual size, and what its bar takes beneath it. */
export const NAME = 22;
/**
 * A track is 16 high and ends 8 above the foot of its row, so it takes 24 of these 26 and leaves 2
 * under the name.
 */
export const TRACK = 26;

/**
 * Any other category, or none, gets the colour below.
 */
const COLORS: Record<string, string> = { done: HUES.green, in_progress: HUES.blue };
const OTHERS = GOLD;

type NameProps = { now: Date };
type BarProps = { now: Date; stretch: Stretch };

export const NameRows = ({ rows, now }: NameProps & { rows: Row[] }) =>
  rows.map(({ bar, place }) => (
    <View key={bar.id} style={place}>
      <Name bar={bar} now={now} />
    </View>
  ));

export const BarRows = ({ rows, scale, ...time }: BarProps & { rows: Row[]; scale: Scale }) =>
  rows.map(({ bar, hasDates, place }) => (
    <View key={bar.id} style={place}>
      {hasDates && <Dates stretch={time.stretch} scale={scale} />}
      <Track bar={bar} {...time} />
    </View>
  ));

// These rows are components of their own, so that the compiler keeps them as they are while the page scrolls.

function Name({ bar, now }: NameProps & { bar: Bar }) {
  // The label tells the dates and the state in words, since the bar itself shows them only by
  // place and colour.
  const styles = useStyles();
  return (
    <View accessible role="img" aria-label={aboutBar(bar, now)} style={styles.row}>
      <Text numberOfLines={1} style={styles.name}>
        {bar.item.key} {bar.item.title}
      </Text>
    </View>
  );
}

function Track({ bar, stretch, now }: BarProps & { bar: Bar }) {
  const styles = useStyles();
  const left = placeOf(bar.start, stretch);
  // At least two per cent, so that a short bar can still be seen: one day in a stretch of 400
  // would take only 0.25.
  const width = Math.max(2, placeOf(bar.end, stretch) - left);
  const backgroundColor = COLORS[bar.item.statusCategory ?? ''] ?? OTHERS;
  const place = { left: `${left}%`, width: `${width}%` } as const;
  return (
    <View style={styles.track}>
      <View style={[styles.bar, place, { backgroundColor }, isLate(bar.item, now) && styles.late]} />
    </View>
  );
}

/**
 * Hidden from screen readers, which get the dates of each bar from the label of its name.
 */
function Dates({ stretch, scale }: { stretch: Stretch; scale: Scale }) {
  const styles = useStyles();
  return (
    <View aria-hidden style={styles.dates}>
      {ticksOf(stretch, scale).map((tick) => (
        <Text key={tick.getTime()} style={[styles.date, { left: `${placeOf(tick, stretch)}%` }]}>
          {formatDate(tick, { day: 'numeric', month: 'short' })}
        </Text>
      ))}
    </View>
  );
}

/**
 * A name is pushed to the foot of its row, with room for the track beneath. In a row with dates,
 * their height therefore stays free above the name.
 */
const useStyles = paletteStyles((c) => ({
  row: { flex: 1, justifyContent: 'flex-end', paddingBottom: TRACK },
  // Names cover the line of today.
  name: { ...typography.detail, alignSelf: 'flex-start', lineHeight: NAME, color: c.text, backgroundColor: c.bg },
  track: { position: 'absolute', left: 0, right: 0, bottom: 8, height: 16, borderRadius: 8, backgroundColor: c.line },
  bar: { position: 'absolute', top: 2, height: 12, borderRadius: 6 },
  late: { borderWidth: 2, borderColor: HUES.red },
  dates: { height: DATES },
  date: { ...typography.caption, position: 'absolute', color: c.muted },
}));
