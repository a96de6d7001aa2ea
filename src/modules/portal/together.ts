type Step = { running: boolean; error: string | null; reset: () => void };

/** Actions of one form (see useAction) that share an error line: it is about the one that was started last. */
export const together = (...steps: Step[]) => ({
  running: steps.some(({ running }) => running),
  error: steps.find(({ error }) => error)?.error,
  start: (go: () => void) => () => {
    for (const step of steps) step.reset();
    go();
  },
});
