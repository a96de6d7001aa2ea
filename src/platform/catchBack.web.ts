import type * as Phone from './catchBack';

/** What lies over the screens, the topmost last. */
const layers: { close: () => void; key?: string }[] = [];

/** Steps through the browser's history that are under way and that nobody has made by hand. */
const steps: ('of the screens' | 'of ours' | 'undone')[] = [];

/**
 * Nobody can forbid a browser its Back, only undo it. So one Back, while something lies over the screens, goes like this:
 * 1. The browser has stepped back and tells it (popstate). No step was under way, so a person has made this one.
 * 2. The screens hear nothing of it, and we step forward again (go(1)).
 * 3. The browser tells that, too. Now the history is as before, and the topmost layer closes.
 * A Forward is only undone: it closes nothing.
 * When the screens themselves step through the history (history.go), that is theirs to hear.
 */
function watch() {
  const go = history.go.bind(history);
  history.go = (delta) => {
    steps.push('of the screens');
    go(delta);
  };
  /** What the history holds after its first entry, and where in that the browser stands: only so a Forward is known. */
  let entries: unknown[] = [];
  let at = -1;
  const push = history.pushState.bind(history);
  history.pushState = (...entry) => {
    push(...entry);
    entries = [...entries.slice(0, at + 1), entry[0]?.id];
    at = entries.length - 1;
  };
  const onPop = (event: PopStateEvent) => {
    const before = at;
    at = entries.indexOf(event.state?.id);
    const isForward = at > before;
    const step = steps.shift();
    const top = layers.at(-1);
    if (step === 'of the screens' || (!step && !top)) return;
    event.stopImmediatePropagation(); // The screens hear nothing of it, and stay.
    if (step) return step === 'of ours' && top?.close();
    steps.push(isForward ? 'undone' : 'of ours');
    go(isForward ? -1 : 1);
  };
  addEventListener('popstate', onPop, { capture: true });
  const onKey = ({ key, isComposing }: KeyboardEvent) => {
    const top = layers.at(-1);
    if (top?.key !== key || isComposing) return;
    top.close();
    // A question that this has opened would take the end of the same stroke for its answer.
    addEventListener('keyup', (end) => end.stopImmediatePropagation(), { capture: true, once: true });
  };
  addEventListener('keydown', onKey, { capture: true }); // Text fields keep their keys to themselves.
}

if ('history' in globalThis) watch();

/** Until the function that it gives is called, the browser's Back and a key close something instead of leaving the screen. */
export const catchBack: typeof Phone.catchBack = (close, key) => {
  const layer = { close, key };
  layers.push(layer);
  return () => void layers.splice(layers.indexOf(layer), 1);
};
