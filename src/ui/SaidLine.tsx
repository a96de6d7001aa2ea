import { useAloud } from '@/platform/aloud/useAloud';

import { Note } from './Note';
import { InView } from './page/InView';

/** What the last action has led to, or nothing. It comes into view. */
export function SaidLine({ text, color }: { text: string | null; color?: string }) {
  useAloud(text);
  if (!text) return null;
  return (
    <InView of={text}>
      <Note role="status" text={text} color={color} />
    </InView>
  );
}
