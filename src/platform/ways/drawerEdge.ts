/** How far from the edge a swipe opens the drawer: nowhere, where the same swipe leads back. */
export const drawerEdge = (leadsBack: boolean): number | undefined => (leadsBack ? 0 : undefined);
