/** On phones nothing can hold the app. What is typed is kept on the device before it ends: see session/unfinished. */
export const holdPage = (): (() => void) => () => {};
export const isLeaving = () => false;
