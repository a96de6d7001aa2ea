import {
  CommonActions,
  type DrawerNavigationState,
  DrawerRouter,
  type NavigationState,
  type ParamListBase,
} from '@react-navigation/native';

import { stepsIn, visitIn } from '@/ui/ways/visits';

import { modulesRouter } from './modulesRouter';
import type { MainRoutes } from './routes';

type Modules = DrawerNavigationState<MainRoutes>;

const BACK = CommonActions.goBack();
const router = DrawerRouter({ backBehavior: 'fullHistory' });
const { getStateForAction } = modulesRouter(() => undefined)(router as never);

/** The module in front as the person has come to it in this visit, and how many steps ago that was. */
function atItsStart(modules: Modules): [Modules, steps: number] {
  const front = modules.routes[modules.index];
  const open = front?.state as (NavigationState & { fewest?: number }) | undefined;
  if (!open) return [modules, 0];
  const least = Math.min(visitIn(modules).steps, open.fewest ?? Number.POSITIVE_INFINITY, stepsIn(open));
  const state = { ...open, index: 0, routes: open.routes.slice(0, least), history: open.history?.slice(0, least) };
  const routes = modules.routes.map((route) => (route === front ? { ...route, state } : route));
  return [{ ...modules, routes } as Modules, stepsIn(open) - least];
}

/** How often Back leads somewhere from these modules. */
function stepsAmong(modules: Modules): number {
  const [first, steps] = atItsStart(modules);
  const options = { routeNames: modules.routeNames as string[], routeParamList: {}, routeGetIdList: {} };
  const before = getStateForAction(first, BACK, options as never) as Modules | null;
  return before ? steps + 1 + stepsAmong(before) : steps;
}

/** How often Back leads somewhere from the screens that are open, a drawer that is open included. */
export function stepsBack({ routes, index }: NavigationState<ParamListBase>): number {
  const open = routes[index]?.state as NavigationState | undefined;
  if (!open) return 0;
  return open.type === 'drawer' ? stepsAmong(open as unknown as Modules) : stepsIn(open) - 1;
}
