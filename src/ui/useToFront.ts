import {
  CommonActions,
  DrawerActions,
  type NavigationAction,
  type NavigationState,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';

/**
 * The way to show this screen, whatever lies over it in its module, and from any other module. Where an action was
 * stopped for it, that one knows which of the others have been asked already.
 */
export function useToFront() {
  const navigation = useNavigation();
  const { key } = useRoute();
  return (stopped?: NavigationAction) => {
    const { routes = [] } = navigation.getState() ?? {};
    const covers = routes.length - 1 - routes.findIndex((route) => route.key === key);
    if (covers > 0) navigation.dispatch({ ...stopped, ...StackActions.pop(covers), source: undefined });
    if (!navigation.isFocused()) navigation.dispatch(showModule);
    navigation.dispatch(DrawerActions.closeDrawer());
  };
}

function showModule({ routes, index }: NavigationState) {
  const { name = '', params } = routes[index] ?? {};
  return CommonActions.navigate(name, params);
}
