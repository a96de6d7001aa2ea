import type { ScrollView, View } from 'react-native';

/** Room around what comes into view. */
const MARGIN = 16;

type Scroller = ScrollView & { getInnerViewRef?: () => View | null };

/** Moves a scrolling part of the screen as far as it takes to see this view. */
export function bringIntoView(view: View | null, scroller: ScrollView | null): void {
  const content = (scroller as Scroller | null)?.getInnerViewRef?.();
  const frame = scroller?.getNativeScrollRef() as unknown as View | null;
  if (!view || !content || !frame) return;
  view.measureLayout(content, (_, top, __, height) =>
    content.measureLayout(frame, (___, contentTop) =>
      frame.measure((____, _____, ______, seen) => {
        const scrolled = -contentTop;
        const isAbove = top < scrolled;
        if (!isAbove && top + height <= scrolled + seen) return;
        const end = top + height + MARGIN - seen;
        scroller?.scrollTo({ y: Math.max(0, isAbove || height > seen ? top - MARGIN : end) });
      }),
    ),
  );
}
