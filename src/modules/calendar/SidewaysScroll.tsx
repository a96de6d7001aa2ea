import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView } from 'react-native';

import { useControlId } from '@/ui/useControlId';

type Props = {
  /** How far it is scrolled at first, and again when this changes. */
  start: number;
  testID?: string;
  children: ReactNode;
};

/** Days that are wider than the screen, with the one that matters in view. */
export function SidewaysScroll({ start, testID, children }: Props) {
  const scroll = useRef<ScrollView>(null);
  useEffect(() => scroll.current?.scrollTo({ x: start, animated: false }), [start]);
  return (
    <ScrollView
      ref={scroll}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ flexGrow: 1 }}
      testID={useControlId(testID)}
    >
      {children}
    </ScrollView>
  );
}
