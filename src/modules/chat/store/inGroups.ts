/** Throttles changes to the screen. A single one happens at once, and those of a rush together, some times a second. */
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
