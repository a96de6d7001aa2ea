import type { NavigationState } from '@react-navigation/native';

/**
 * How far from the edge a swipe opens the drawer. Where the module in front shows a screen behind its first one,
 * it opens none: there the same swipe leads back.
 */
export const drawerEdge = ({ routes, index }: NavigationState): number | undefined =>
  routes[index]?.state?.index ? 0 : undefined;
