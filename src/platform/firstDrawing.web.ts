import type * as Phone from './firstDrawing';

/** So long the page's own mark stays at most. */
const PATIENCE = 250;

/** To draw once takes half as long as to draw a screen that waits, and then what it has waited for. */
export const drawFirst: typeof Phone.drawFirst = (answers, draw) =>
  void Promise.race([answers, new Promise((resolve) => setTimeout(resolve, PATIENCE))]).then(draw);
