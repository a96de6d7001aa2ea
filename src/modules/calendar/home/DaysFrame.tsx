import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, RefreshControl, ScrollView, StyleSheet, View } from 'react-native';

import { showFocused } from '@/platform/keys/showFocused';
import { movesNatively } from '@/platform/nativeMotion';
import { useFontScale } from '@/platform/useFontScale';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { useControlId } from '@/ui/forms/useControlId';

import { useCalendarStore } from '../calendar.store';

type Props = {
  /** What stands over the names of the days until people scroll down. */
  above?: ReactNode;
  /** The names of the days, which stay in view. */
  heads: ReactNode;
  /** What stands before the names of the days, over the hours. */
  corner?: ReactNode;
  /** The hours, which stay beside the days however far these are scrolled. */
  hours?: ReactNode;
  /** The days. */
  children: ReactNode;
  below?: ReactNode;
  /** How far the days are scrolled sideways at first, and again when this or their topic changes. */
  start: number;
  topic?: string;
  /** How far down the days something ends that shows at first, and again when this changes. */
  inView?: number;
  testID?: string;
};

/** Days that are wider than the screen, and often higher. */
export function DaysFrame({ above, heads, corner, hours, children, below, start, topic, inView, testID }: Props) {
  const styles = useStyles();
  /** The width of the hours, with room for their letters. */
  const width = 52 * useFontScale();
  const refreshing = useCalendarStore((s) => s.refreshing);
  const refresh = useCalendarStore((s) => s.refresh);
  const page = useRef<ScrollView>(null);
  const days = useRef<ScrollView>(null);
  const height = useRef(0);
  const [frameWidth, setFrameWidth] = useState(0);
  const [top, setTop] = useState(0);
  const [head, setHead] = useState(0);
  /** In browsers, the focus brings nothing into view behind the names of the days. */
  const belowHead: object = { scrollPaddingTop: head };
  const [{ onScroll, transform }] = useState(followScroll);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other days are read from their start, too.
  useEffect(() => days.current?.scrollTo({ x: start, animated: false }), [start, topic]);
  // A phone that is turned changes the width as well. Where only the height changes, as by a line above, people stay where
  // they have scrolled to.
  useEffect(() => {
    if (frameWidth && inView !== undefined)
      page.current?.scrollTo({ y: Math.max(0, top + inView - height.current), animated: false });
  }, [frameWidth, top, inView]);

  return (
    <ScrollView
      ref={page}
      stickyHeaderIndices={[1]}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
      // Behind another screen, the frame has no height.
      onLayout={({ nativeEvent: { layout } }) => {
        if (!layout.height) return;
        height.current = layout.height;
        setFrameWidth(layout.width);
      }}
      style={belowHead}
      contentContainerStyle={styles.page}
    >
      <View>{above}</View>
      <View onLayout={({ nativeEvent: { layout } }) => layout.height && setHead(layout.height)} style={styles.head}>
        {hours && <View style={[styles.corner, { width }]}>{corner}</View>}
        <View style={styles.window} onFocus={(event) => showFocused(event, days.current)}>
          <Animated.View style={[styles.heads, { transform }]}>{heads}</Animated.View>
        </View>
      </View>
      <View onLayout={({ nativeEvent: { layout } }) => layout.height && setTop(layout.y)} style={styles.row}>
        {/* Screen readers say the time with each event. */}
        {hours && (
          <View aria-hidden style={{ width }}>
            {hours}
          </View>
        )}
        <Animated.ScrollView
          ref={days}
          horizontal
          scrollEventThrottle={1}
          onScroll={onScroll}
          contentContainerStyle={styles.days}
          testID={useControlId(testID)}
        >
          <View style={styles.days} onFocus={(event) => showFocused(event, days.current)}>
            {children}
          </View>
        </Animated.ScrollView>
      </View>
      {below}
    </ScrollView>
  );
}

/** Moves one thing sideways as far as another is scrolled. */
function followScroll() {
  const x = new Animated.Value(0);
  return {
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { x } } }], { useNativeDriver: movesNatively }),
    transform: [{ translateX: Animated.multiply(x, -1) }],
  };
}

const useStyles = paletteStyles((c) => ({
  page: { paddingBottom: spacing.xxxl },
  row: { flexDirection: 'row' },
  // Where a pixel is no whole one, the days would show above the head.
  head: {
    flexDirection: 'row',
    marginTop: -1,
    paddingTop: 1,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line2,
    backgroundColor: c.bg,
  },
  window: { flex: 1, overflow: 'hidden' },
  heads: { flexDirection: 'row', alignSelf: 'flex-start', minWidth: '100%' },
  corner: { justifyContent: 'flex-end' },
  days: { flexGrow: 1 },
}));
