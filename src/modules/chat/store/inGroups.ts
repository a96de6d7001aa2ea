/**
 * Lets things that come one by one happen at once, and those of a rush together, some times a second:
 * each would otherwise draw the screen anew.
 */
export function inGroups(pause: number) {
  let waiting: (() => void)[] | null = null;
  const next = () => {
    const acts = waiting ?? [];
    waiting = acts.length > 0 ? [] : null;
    if (waiting) setTimeout(next, pause);
    for (const act of acts) act();
  };
  return (act: () => void) => {
    if (waiting) return void waiting.push(act);
    waiting = [];
    setTimeout(next, pause);
    act();
  };
}
