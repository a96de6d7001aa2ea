import type { NavigationState } from '@react-navigation/native';

/** The time for which a module is in front. The history of the drawer holds one for each entry. */
export type Visit = {
  /** How many steps the module held when it came to the front. */
  steps: number;
  /** What it held until then, where the visit has put a screen on top of that. Nothing, if it was not open yet. */
  before?: NavigationState | undefined;
};

type Steps = Pick<NavigationState, 'history' | 'routes'>;

/** The screens of a module, or the places that it shows on a single one. */
export const stepsIn = ({ history, routes }: Steps) => (history ?? routes).length;

export const visitIn = ({ history = [] }: Pick<NavigationState, 'history'>): Visit =>
  (history as { type: string; visit?: Visit }[]).findLast(({ type }) => type === 'route')?.visit ?? { steps: 1 };

/** Whether Back leads out of the module in front, to where the person has come from. */
export const leadsOut = (modules: NavigationState, { history, routes }: Steps) =>
  stepsIn({ history, routes }) <= visitIn(modules).steps;

/** Whether a swipe from the edge leads back. On a screen that leads out, it would uncover what lies beneath instead. */
export const swipesBack = (modules: NavigationState, open = modules.routes[modules.index]?.state) =>
  Boolean(open?.index && !leadsOut(modules, open as NavigationState));
