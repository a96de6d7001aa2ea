/** A browser's drawer feels the finger by itself. */
export const drawerEdge = (): undefined => {};
