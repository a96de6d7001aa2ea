import type * as Phone from './catchBack';

type Layer = { close: () => void; key?: string };

/** What lies over the screens, the topmost last. */
const layers: Layer[] = [];

/** What the browser's Back closes before it leads to another screen. */
export const topLayer = () => layers.at(-1);

function onKey({ key, isComposing }: KeyboardEvent) {
  const top = topLayer();
  if (top?.key !== key || isComposing) return;
  top.close();
  // A question that opens now would take the end of the same key stroke for its answer.
  addEventListener('keyup', (end) => end.stopImmediatePropagation(), { capture: true, once: true });
}
globalThis.addEventListener?.('keydown', onKey, { capture: true }); // The listener comes first, since text fields keep their keys to themselves.

/** Has the browser's Back and a key close something instead of leaving the screen, until the returned function is called. */
export const catchBack: typeof Phone.catchBack = (close, key) => {
  const layer = { close, key };
  layers.push(layer);
  return () => void layers.splice(layers.indexOf(layer), 1);
};
