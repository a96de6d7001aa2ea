import { getApiErrorMessage } from '@/api/errors';
import { useAction } from '@/ui/loading/useAction';

/** The buttons of a deal take turns: while one is at work the others wait, and the last one says why it has failed. */
export function useTurns() {
  const { run, running, runningWith, error } = useAction((act: () => Promise<unknown>, fallback: string) =>
    act().catch((failure) => {
      throw new Error(getApiErrorMessage(failure, fallback), { cause: failure });
    }),
  );
  /** Which action is at work, by what it says when it fails. */
  const doing = runningWith?.[1];
  return { take: run, busy: running, doing, error };
}

export type Turns = ReturnType<typeof useTurns>;
