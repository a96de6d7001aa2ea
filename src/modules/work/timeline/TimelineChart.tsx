import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';

import { useFontScale } from '@/platform/useFontScale';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';

import type { Bar, Scale } from './bars';
import { BarRows, NAME, NameRows, TRACK } from './ChartRows';
import { rowsToDraw } from './rows';
import { useTimeframe } from './useTimeframe';

type Props = {
  bars: Bar[];
  scale: Scale;
  /** How far down the page is scrolled. What stands above the chart is lower than a screen, and does not count. */
  scrolled: number;
};

/** Bars on an axis of time. It scrolls sideways, while the names of the items stay in view. */
export function TimelineChart({ bars, scale, scrolled }: Props) {
  const styles = useStyles();
  const { now, stretch, today, start, past } = useTimeframe(bars, scale);
  const fontScale = useFontScale();
  const { height } = useWindowDimensions();
  // Names stand over their bars, however large their letters are.
  const { before, current } = rowsToDraw(bars, past, NAME * fontScale + TRACK, { top: scrolled, height });
  return (
    <View style={styles.frame}>
      <Sideways width={stretch.width} start={start}>
        <BarRows rows={[...before, ...current]} stretch={stretch} scale={scale} now={now} />
        {today !== null && <View style={[styles.today, { left: `${today}%` }]} />}
      </Sideways>
      <View style={styles.names}>
        <NameRows rows={before} now={now} />
        <InView of={past > 0 ? 'the present' : null}>
          <NameRows rows={current} now={now} />
        </InView>
      </View>
    </View>
  );
}

function Sideways({ width, start, children }: { width: number; start: number; children: ReactNode }) {
  const chart = useRef<ScrollView>(null);
  useEffect(() => chart.current?.scrollTo({ x: start, animated: false }), [start]);
  return (
    <ScrollView
      ref={chart}
      horizontal
      role="group"
      aria-label="Chart"
      tabIndex={0} // Arrow keys scroll it.
      contentContainerStyle={{ width, minWidth: '100%' }}
    >
      <View style={{ flexGrow: 1 }}>{children}</View>
    </ScrollView>
  );
}

const useStyles = paletteStyles(() => ({
  frame: { marginHorizontal: -spacing.lg },
  today: { position: 'absolute', top: 0, bottom: 0, width: 2, backgroundColor: HUES.red },
  names: { position: 'absolute', top: 0, left: spacing.lg, right: spacing.lg, pointerEvents: 'none' },
}));
