import type { NavigationState } from '@react-navigation/native';

/** A stretch of time in which a module is in front. The history of the drawer holds one for each entry. */
export type Visit = {
  /** How many steps the module held when it came to the front. */
  steps: number;
  /** The module's screens until then, where the visit has put one on top of them. Undefined if the module was not open yet. */
  before?: NavigationState | undefined;
};

type Steps = Pick<NavigationState, 'history' | 'routes'> & {
  /** The fewest steps to which the module has gone back since it came to the front. What is opened on top of them is new. */
  fewest?: number | undefined;
};

/** The screens of a module, or the places that it shows on a single one. */
export const stepsIn = ({ history, routes }: Steps) => (history ?? routes).length;

/** The next screens of a module, with the fewest steps to which it has gone back. */
export const notingFewest = <Screens extends Steps>(before: Steps, next: Screens): Screens =>
  stepsIn(next) < stepsIn(before) ? { ...next, fewest: Math.min(stepsIn(next), before.fewest ?? stepsIn(next)) } : next;

export const visitIn = ({ history = [] }: Pick<NavigationState, 'history'>): Visit =>
  (history as { type: string; visit?: Visit }[]).findLast(({ type }) => type === 'route')?.visit ?? { steps: 1 };

/** Whether Back leads out of the module in front, to where the person has come from. */
export const leadsOut = (modules: NavigationState, open: Steps) =>
  stepsIn(open) <= Math.min(visitIn(modules).steps, open.fewest ?? Number.POSITIVE_INFINITY);

/** Whether a swipe from the edge leads back. On a screen that leads out, it would uncover what lies beneath instead. */
export const swipesBack = (modules: NavigationState, open = modules.routes[modules.index]?.state) =>
  Boolean(open?.index && !leadsOut(modules, open as NavigationState));
