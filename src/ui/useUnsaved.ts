import {
  CommonActions,
  type NavigationState,
  useNavigation,
  usePreventRemove,
  useRoute,
} from '@react-navigation/native';

import { useTyped } from './useTyped';

/**
 * Whatever leads away from a form that holds something unsaved asks first: the way back of phone, browser and top bar,
 * an entry of the drawer, a closed page. What the form does with its own navigation, for Cancel or after a save,
 * leaves at once.
 */
export function useUnsaved(typed: unknown, isSaving = false): void {
  const navigation = useNavigation();
  const { key } = useRoute();
  const { isChanged, askFirst } = useTyped(typed);

  usePreventRemove(isChanged, ({ data: { action } }) => {
    const leave = () => navigation.dispatch(action);
    // A phone's own way back names the screen, too, but also its stack.
    if (action.source === key && !action.target) return leave();
    if (!navigation.isFocused()) navigation.dispatch(showModule);
    if (!isSaving) askFirst(leave);
  });
}

/** People see what they are asked about. */
function showModule({ routes, index }: NavigationState) {
  const { name = '', params } = routes[index] ?? {};
  return CommonActions.navigate(name, params);
}
