import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';

import { isSame } from '@/shared/basics/isSame';

import type { DriveRoutes } from './routes';

type State = StackNavigationState<DriveRoutes>;
type BrowserParams = DriveRoutes['DriveBrowser'];

/** Makes each place of Drive a step on the way back, as a screen of its own would be: one screen shows them all. */
export const placesRouter = <Action extends NavigationAction>(original: Router<State, Action>) => ({
  ...original,
  getStateForAction: (...[state, action, options]: Parameters<typeof original.getStateForAction>) => {
    const here = state.routes[0]?.params as BrowserParams;
    const places = (state.history ?? [here]) as BrowserParams[];
    if (action.type === 'GO_BACK') {
      const history = places.slice(0, -1);
      const routes = state.routes.map((route) => ({ ...route, params: history.at(-1) })) as State['routes'];
      return history.length > 0 ? { ...state, history, routes } : null;
    }
    const next = original.getStateForAction(state, action, options);
    const there = next?.routes?.[0]?.params as BrowserParams;
    return next && !isSame(here, there) ? { ...next, history: [...places, there] } : next;
  },
});
