/** A phone's apps are not closed by accident, and ask nothing then. */
export const holdPage = (): (() => void) => () => {};
