import {
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type Router,
  type StackNavigationState,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import type { ReactElement } from 'react';

import { InFront } from '@/ui/forms/useControlId';

import { leadsOut, notingFewest, swipesBack } from './visits';

const SHOWS_ANOTHER = /^(NAVIGATE|PUSH)$/;
const CLOSES_ITSELF = /^(REPLACE|GO_BACK|POP.*)$/;

/**
 * Keeps people where they are when a screen that they have left gets its answer at last, such as a call or a document
 * that it was to open. In a module that is not in front, such a screen may still close itself.
 */
const stayingRouter =
  (isInFront: () => boolean, isFirstOfVisit: (screens: NavigationState) => boolean) =>
  <Routes extends ParamListBase, Action extends NavigationAction>(
    original: Router<StackNavigationState<Routes>, Action>,
  ) => ({
    getStateForAction: (...[state, action, options]: Parameters<typeof original.getStateForAction>) => {
      const { type, source, target } = action;
      const isOnTop = state.routes[state.index]?.key === source;
      const isLate = SHOWS_ANOTHER.test(type) ? !isOnTop || !isInFront() : CLOSES_ITSELF.test(type) && !isOnTop;
      if (source && !target && isLate) return state;
      // This step leads out of the module, so the drawer takes it.
      if (type === 'GO_BACK' && isInFront() && isFirstOfVisit(state)) return null;
      const next = original.getStateForAction(state, action, options);
      return next && notingFewest(state, next as typeof state);
    },
    /** A late answer does not bring its module to the front, either. */
    shouldActionChangeFocus: (action: NavigationAction) =>
      original.shouldActionChangeFocus(action) && (!action.source || isInFront()),
  });

const Layout = ({ children }: { children: ReactElement }) => <InFront value={useIsFocused()}>{children}</InFront>;

/** Tells the controls of a screen whether it is in front. */
export const screenLayout = ({ children }: { children: ReactElement }) => <Layout>{children}</Layout>;

/** The properties that the stacks of all modules share: <Stack.Navigator {...useModuleStack()}>. */
export function useModuleStack() {
  const { getState, isFocused } = useNavigation();
  const modules = () => getState() as NavigationState;
  return {
    screenOptions: ({ navigation }: { navigation: { getState: () => NavigationState } }) => ({
      headerShown: false,
      gestureEnabled: swipesBack(modules(), navigation.getState()),
    }),
    screenLayout,
    UNSTABLE_router: stayingRouter(isFocused, (screens) => leadsOut(modules(), screens)),
  };
}
