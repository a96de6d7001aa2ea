/** Limits how much of some work runs at once, altogether and for each person. Whoever has the least under way comes next. */
export function fairTurns({ atOnce, each }: { atOnce: number; each: number }) {
  /** For whom something is being done, and for whom it waits. */
  const served: string[] = [];
  const waiting: { who: string; start: () => void }[] = [];

  function startNext() {
    const held = ({ who }: { who: string }) => served.filter((other) => other === who).length;
    const [next] = waiting.toSorted((one, other) => held(one) - held(other));
    if (!next || held(next) === each || served.length === atOnce) return;
    waiting.splice(waiting.indexOf(next), 1);
    served.push(next.who);
    next.start();
  }

  return async <Result>(who: string, work: () => Promise<Result>): Promise<Result> => {
    await new Promise<void>((start) => {
      waiting.push({ who, start });
      startNext();
    });
    try {
      return await work();
    } finally {
      served.splice(served.indexOf(who), 1);
      // What else the same person waits for comes after all that others do.
      waiting.sort((one, other) => Number(one.who === who) - Number(other.who === who));
      startNext();
    }
  };
}
