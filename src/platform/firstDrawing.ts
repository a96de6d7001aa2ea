/** Draws the app for the first time. Browsers first wait a moment for what the first screen shows. */
export const drawFirst = (_answers: Promise<unknown>, draw: () => void) => draw();
