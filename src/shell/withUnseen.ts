import type { NavigationState } from '@react-navigation/native';

/**
 * The open screens of all modules. After these were built anew, the library reports only those that somebody has looked
 * at since: the others still hold their earlier screens.
 */
export const withUnseen = (now: NavigationState, before?: NavigationState): NavigationState => ({
  ...now,
  routes: now.routes.map((route) => {
    const known = before?.routes.find(({ key }) => key === route.key)?.state as NavigationState | undefined;
    const state = route.state ? withUnseen(route.state as NavigationState, known) : known;
    return state ? { ...route, state } : route;
  }),
});
