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
  // A question that this has opened would take the end of the same stroke for its answer.
  addEventListener('keyup', (end) => end.stopImmediatePropagation(), { capture: true, once: true });
}
globalThis.addEventListener?.('keydown', onKey, { capture: true }); // Text fields keep their keys to themselves.

/** Until the function that it gives is called, the browser's Back and a key close something instead of leaving the screen. */
export const catchBack: typeof Phone.catchBack = (close, key) => {
  const layer = { close, key };
  layers.push(layer);
  return () => void layers.splice(layers.indexOf(layer), 1);
};
