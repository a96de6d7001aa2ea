import { createContext, type Ref, type RefObject, useImperativeHandle, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

import { keyboardOnDrag } from '@/platform/keys/keyboardOnDrag';

/** The scrolling view around a part of a screen, which InView moves. */
export const Scroller = createContext<RefObject<ScrollView | null> | null>(null);

type Props = ScrollViewProps & { ref?: Ref<ScrollView | null> };

/** A scrolling page or form. What appears in it comes into view. */
export function ScrollArea({ ref, children, ...area }: Props) {
  const scroller = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => scroller.current as ScrollView);
  return (
    <ScrollView ref={scroller} keyboardShouldPersistTaps="handled" {...keyboardOnDrag} {...area}>
      <Scroller value={scroller}>{children}</Scroller>
    </ScrollView>
  );
}
