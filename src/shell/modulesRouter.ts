import type { DrawerNavigationState, NavigationAction, NavigationState, Router } from '@react-navigation/native';

import type { MainRoutes } from './routes';

type State = DrawerNavigationState<MainRoutes>;
type Wanted = { name: string; params?: { screen?: string; params?: object; pop?: boolean; state?: NavigationState } };

/** The screens of an open module once it shows another one, if that closes any. */
function screensLeft(open: NavigationState, { screen, params, pop, state }: NonNullable<Wanted['params']>) {
  if (state) return state;
  const index = open.routes.findLastIndex(({ name }) => name === screen);
  const route = open.routes[index];
  if (!pop || !route || index === open.index) return;
  return { ...open, index, routes: [...open.routes.slice(0, index), { ...route, params }] };
}

/**
 * A module takes the screen that it is to show from its parameters, and would close those above it unasked.
 * Here the change is made beforehand, where the library asks each screen that goes.
 */
export const modulesRouter = <Action extends NavigationAction>(original: Router<State, Action>) => ({
  getStateForAction: (...[state, action, options]: Parameters<typeof original.getStateForAction>) => {
    const { name, params } = (action.payload ?? {}) as Wanted;
    const open = state.routes.find((route) => route.name === name)?.state as NavigationState | undefined;
    const screens = open && params && screensLeft(open, params);
    if (!screens) return original.getStateForAction(state, action, options);
    const next = original.getStateForAction(state, { ...action, payload: { name } }, options);
    const routes = next?.routes.map((route) => (route.name === name ? { ...route, state: screens } : route));
    return next && ({ ...next, routes } as State);
  },
});
