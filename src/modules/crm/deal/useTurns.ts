import { getApiErrorMessage } from '@/api/errors';
import { useAction } from '@/ui/useAction';

/** The buttons of a deal take turns: while one is at work the others wait, and the last one says why it has failed. */
export function useTurns() {
  const { run, running, error } = useAction((act: () => Promise<unknown>, fallback: string) =>
    act().catch((failure) => {
      throw new Error(getApiErrorMessage(failure, fallback));
    }),
  );
  return { take: run, busy: running, error };
}

export type Turns = ReturnType<typeof useTurns>;
