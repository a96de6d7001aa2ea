import { InView } from './InView';
import { Note } from './Note';

/** What the last action has led to, or nothing. It comes into view. */
export const SaidLine = ({ text }: { text: string | null }) =>
  text && (
    <InView of={text}>
      <Note role="status" text={text} />
    </InView>
  );
