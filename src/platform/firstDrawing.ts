/** Begins to draw. Browsers give what the first screen shows a moment to come. */
export const drawFirst = (_answers: Promise<unknown>, draw: () => void) => draw();
