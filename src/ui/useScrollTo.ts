import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** Brings a part of a page into view: <Page scroller={scroller}>, <View onLayout={mark}> in it, and scroll(). */
export function useScrollTo() {
  const scroller = useRef<ScrollView>(null);
  const top = useRef(0);
  return {
    scroller,
    mark: ({ nativeEvent }: LayoutChangeEvent) => {
      top.current = nativeEvent.layout.y;
    },
    scroll: () => scroller.current?.scrollTo({ y: top.current }),
  };
}
