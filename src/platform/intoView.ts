import type { ScrollView, View } from 'react-native';

/** The margin around what comes into view. */
const MARGIN = 16;

type Scroller = ScrollView & { getInnerViewRef?: () => View | null };

/** Moves a scrolling part of the screen as far as it takes to see this view. */
export function bringIntoView(view: View | null, scroller: ScrollView | null): void {
  const content = (scroller as Scroller | null)?.getInnerViewRef?.();
  const frame = scroller?.getNativeScrollRef() as unknown as View | null;
  if (!view || !content || !frame) return;
  // Places in the window are used, since those of one view within another (measureLayout) leave out how far it is
  // scrolled.
  view.measureInWindow((_, top, __, height) =>
    content.measureInWindow((___, contentTop) =>
      frame.measureInWindow((____, frameTop, _____, seen) => {
        const isAbove = top < frameTop;
        if (!isAbove && top + height <= frameTop + seen) return;
        const start = top - contentTop;
        const end = start + height + MARGIN - seen;
        scroller?.scrollTo({ y: Math.max(0, isAbove || height > seen ? start - MARGIN : end) });
      }),
    ),
  );
}
