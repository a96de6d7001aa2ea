import { useMutation } from '@tanstack/react-query';
import { useRef } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { alert } from '@/ui/dialogs/dialogs';

import { queryClient } from './queryClient';

type Options<Args extends unknown[]> = {
  /** The title of a dialogue for failures, on a screen that has no place for them. */
  alert?: string | ((...args: Args) => string);
};

/**
 * An action that a person starts (a mutation), with all that follows when it succeeds. While it runs, further taps do
 * nothing, so that a double tap sends nothing twice.
 */
export function useAction<Args extends unknown[]>(
  act: (...args: Args) => Promise<unknown>,
  fallback?: string,
  { alert: title }: Options<Args> = {},
) {
  const running = useRef(false);
  const { mutate, isPending, variables, error, reset, submittedAt } = useMutation(
    {
      mutationFn: (args: Args) => act(...args),
      // A handler given to mutate() would stay silent for people who have left the screen meanwhile.
      onError: (failure, args) => {
        if (title) alert(typeof title === 'string' ? title : title(...args), getApiErrorMessage(failure, fallback));
      },
      onSettled: () => {
        running.current = false;
      },
    },
    queryClient,
  );
  return {
    run: (...args: Args) => {
      if (running.current) return;
      running.current = true;
      mutate(args);
    },
    running: isPending,
    /** The arguments of the running action, for the row of a list that it was started from. */
    runningWith: isPending ? variables : undefined,
    error: error && getApiErrorMessage(error, fallback),
    startedAt: submittedAt,
    /** Forgets why the action has failed. Not while it runs: then nobody would see that, and why taps do nothing. */
    reset: () => {
      if (!running.current) reset();
    },
  };
}

type Started = { running: boolean; error: string | null; startedAt: number };

/** Joins several actions that share one place for errors: it tells of the one that was started last. */
export const together = (...actions: Started[]) => ({
  running: actions.some(({ running }) => running),
  error: actions.reduce((last, action) => (action.startedAt > last.startedAt ? action : last)).error,
});
