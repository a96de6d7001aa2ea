import type * as Phone from './catchBack';

/** What lies over the screens, the topmost last. */
const layers: (() => void)[] = [];

/** Steps through the browser's history that are under way and that nobody has made by hand. */
const steps: ('of the screens' | 'of ours')[] = [];

function watch() {
  const go = history.go.bind(history);
  history.go = (delta) => {
    steps.push('of the screens');
    go(delta);
  };
  const onPop = (event: PopStateEvent) => {
    const step = steps.shift();
    const close = layers.at(-1);
    if (step === 'of the screens' || (!step && !close)) return;
    event.stopImmediatePropagation(); // The screens hear nothing of it, and stay.
    if (step) return close?.();
    steps.push('of ours');
    go(1);
  };
  addEventListener('popstate', onPop, { capture: true });
}

if ('history' in globalThis) watch();

/** Until the function that it gives is called, the browser's Back closes something instead of leaving the screen. */
export const catchBack: typeof Phone.catchBack = (close) => {
  layers.push(close);
  return () => void layers.splice(layers.indexOf(close), 1);
};
