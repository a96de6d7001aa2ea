import { type ReactNode, use, useEffect, useRef } from 'react';
import { View } from 'react-native';

import { bringIntoView } from '@/platform/intoView';

import { Scroller } from './ScrollArea';

type Props = {
  /** The content's name, such as the id of what was opened or the text of a refusal. Where it is empty, nothing moves. */
  of?: string | number | null;
  children: ReactNode;
};

/** Content that a tap has opened, or a message. It scrolls into view. */
export function InView({ of = 'opened', children }: Props) {
  const view = useRef<View>(null);
  const scroller = use(Scroller);
  useEffect(() => {
    if (!of) return;
    const drawn = requestAnimationFrame(() => bringIntoView(view.current, scroller?.current ?? null));
    return () => cancelAnimationFrame(drawn);
  }, [of, scroller]);
  return <View ref={view}>{children}</View>;
}
