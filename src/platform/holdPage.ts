/** A phone ends apps without asking. What is typed goes to the device before: see session/unfinished. */
export const holdPage = (): (() => void) => () => {};
export const isLeaving = () => false;
