import type { DrawerNavigationState, NavigationAction, NavigationState, Router } from '@react-navigation/native';

import { newId } from '@/shared/basics/newId';
import { stepsIn, type Visit, visitIn } from '@/ui/ways/visits';

import type { MainRoutes } from './routes';

type State = DrawerNavigationState<MainRoutes>;
type Params = { id?: string } | undefined;
type Wanted = { screen?: string; params?: Params; initial?: boolean; pop?: boolean; state?: NavigationState };

/** The screens of an open module once it shows the wanted one, where the module does not arrange them by itself. */
function screensWith(open: NavigationState, { screen, params, pop, state }: Wanted, isInFront: boolean) {
  if (state || !screen) return state;
  const index = open.routes.findLastIndex(
    (route) => route.name === screen && (pop || (route.params as Params)?.id === params?.id),
  );
  if (isInFront && (index < 0 || index === open.index)) return;
  const route = open.routes[index] ?? { key: `${screen}-${newId()}`, name: screen };
  const below = pop && index >= 0 ? open.routes.slice(0, index) : open.routes.filter((other) => other !== route);
  return { ...open, history: undefined, index: below.length, routes: [...below, { ...route, params }] };
}

/** The visit of a module that shows these screens now: the present one, if it has been in front already. */
function visitWith({ screen, initial, pop }: Wanted, visit?: Visit, open?: NavigationState, screens = open): Visit {
  if (!screens) return visit ?? { steps: initial === false ? 2 : 1, ...(screen && !pop && { before: open }) };
  const steps = stepsIn(screens);
  if (visit) return steps < visit.steps ? { steps } : visit;
  // Screens that the visit has closed stay closed after it.
  return { steps, ...(open && screens !== open && screens.index >= open.index && { before: open }) };
}

const withVisit = ({ history, ...state }: State, visit: Visit) =>
  ({ ...state, history: [...history.slice(0, -1), { ...history.at(-1), visit }] }) as State;

/** Closes what the visit has opened, and leaves the module as it was. One that was not open is built anew next time. */
function leave({ routes: modules, index, history }: State, next: State): State {
  const visit = visitIn({ history });
  if (next.index === index || !('before' in visit)) return next;
  const left = modules[index];
  const routes = next.routes.map((route) => {
    if (route.key !== left?.key) return route;
    return {
      ...route,
      params: undefined,
      state: visit.before,
      ...(!visit.before && { key: `${route.name}-${newId()}` }),
    };
  });
  return { ...next, routes } as State;
}

/**
 * Makes one step of opening a module, or a screen in it: Back takes it back, whatever the module showed before. A
 * module takes the screen that it is to show from its parameters, and would close those above it unasked. Here the
 * change is made beforehand, where the library asks each screen that goes. The drawer hears of a module's screens only
 * once these have changed. `withScreens` gives all that are open.
 */
export const modulesRouter =
  (withScreens: () => Pick<NavigationState, 'routes'> | undefined) =>
  <Action extends NavigationAction>(original: Router<State, Action>) => ({
    getStateForAction: (...[state, action, options]: Parameters<typeof original.getStateForAction>) => {
      const { name, params: wanted = {} } = (action.payload ?? {}) as { name?: string; params?: Wanted };
      const module = state.routes.find((route) => route.name === name);
      if (!module) {
        const next = original.getStateForAction(state, action, options) as State | null;
        return next && action.type === 'GO_BACK' ? leave(state, next) : next;
      }
      const open = (module.state ?? withScreens()?.routes.find(({ key }) => key === module.key)?.state) as
        | NavigationState
        | undefined;
      const isInFront = state.routes[state.index] === module;
      const screens = open && screensWith(open, wanted, isInFront);
      const next = original.getStateForAction(
        state,
        screens ? { ...action, payload: { name } } : action,
        options,
      ) as State | null;
      if (!next) return next;
      const visit = visitWith(wanted, isInFront ? visitIn(state) : undefined, open, screens);
      const shown = isInFront ? screens : open && { ...(screens ?? open), fewest: undefined };
      const routes = next.routes.map((route) => (shown && route.name === name ? { ...route, state: shown } : route));
      return withVisit({ ...next, routes } as State, visit);
    },
    /**
     * Restores the visit of the module in front, which the library forgets where the screens are built anew as they
     * were left.
     */
    getRehydratedState: (...[state, options]: Parameters<typeof original.getRehydratedState>) =>
      withVisit(original.getRehydratedState(state, options), visitIn(state as State)),
  });
