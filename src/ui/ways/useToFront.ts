import {
  CommonActions,
  DrawerActions,
  type NavigationAction,
  NavigationContext,
  NavigationRouteContext,
  type NavigationState,
  StackActions,
} from '@react-navigation/native';
import { use } from 'react';

/**
 * Gives the function that shows this screen, whatever lies over it in its module, and from any other module. When an
 * action was stopped for it, that action remembers which other screens have been asked already.
 */
export function useToFront() {
  // A dialogue lies over all screens and belongs to none.
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  return (stopped?: NavigationAction) => {
    if (!navigation) return;
    const { routes = [] } = navigation.getState() ?? {};
    const covers = routes.length - 1 - routes.findIndex(({ key }) => key === route?.key);
    if (covers > 0) navigation.dispatch({ ...stopped, ...StackActions.pop(covers), source: undefined });
    if (!navigation.isFocused()) navigation.dispatch(showModule);
    navigation.dispatch(DrawerActions.closeDrawer());
  };
}

function showModule({ routes, index }: NavigationState) {
  const { name = '', params } = routes[index] ?? {};
  return { ...CommonActions.navigate(name, params), source: undefined };
}
