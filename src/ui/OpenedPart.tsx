import { type ReactNode, type RefObject, useRef } from 'react';
import { type ScrollView, View } from 'react-native';

import { spacing } from '@/theme/tokens';

type Props = {
  /** Of the page that it stands directly in. Without one, it stays where it is. */
  scroller?: RefObject<ScrollView | null> | null;
  children: ReactNode;
};

/** What opens below the thing that was tapped, where nobody would see it: once it is there, the page moves to it. */
export function OpenedPart({ scroller, children }: Props) {
  const isSeen = useRef(false);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        if (!isSeen.current) scroller?.current?.scrollTo({ y: layout.y - spacing.lg });
        isSeen.current = true;
      }}
    >
      {children}
    </View>
  );
}
