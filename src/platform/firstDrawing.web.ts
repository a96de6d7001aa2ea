import type * as Phone from './firstDrawing';

/** For how many milliseconds the page's own mark stays at most. */
const PATIENCE = 250;

/**
 * Waits a moment for the first answers: to draw once takes half as long as to draw a spinner first, and the content
 * after it.
 */
export const drawFirst: typeof Phone.drawFirst = (answers, draw) =>
  void Promise.race([answers, new Promise((resolve) => setTimeout(resolve, PATIENCE))]).then(draw);
