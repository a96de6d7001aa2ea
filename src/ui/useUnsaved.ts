import {
  CommonActions,
  type NavigationState,
  StackActions,
  useNavigation,
  usePreventRemove,
  useRoute,
} from '@react-navigation/native';
import { useRef } from 'react';

import { inTime, useAskFirst } from './useAskFirst';

/** What useForm gives, or the same of a form that keeps its state elsewhere. */
type Form = {
  isChanged: boolean;
  isSaving?: boolean;
  /** For an editor that saves by itself: the way out saves first, and asks only when that fails or takes too long. */
  saveFirst?: () => Promise<unknown>;
};

/**
 * Whatever leads away from a form that holds something unsaved asks first: the way back of phone, browser and screen,
 * an entry of the drawer, a closed page. It gives the one way out that does not ask, for Cancel and for what follows
 * a save: leave() goes back, leave(() => navigation.replace(…)) does something else.
 */
export function useUnsaved({ isChanged, isSaving = false, saveFirst }: Form) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const isLeaving = useRef(false);
  const askFirst = useAskFirst(isChanged, saveFirst);

  usePreventRemove(isChanged, ({ data: { action } }) => {
    const go = () => navigation.dispatch(action);
    if (isLeaving.current) return go();
    const ask = () => {
      // People see what they are asked about. What lies over it has been asked itself, as the action knows.
      const { routes = [] } = navigation.getState() ?? {};
      const covers = routes.length - 1 - routes.findIndex((route) => route.key === key);
      if (covers > 0) navigation.dispatch({ ...action, ...StackActions.pop(covers), source: undefined });
      if (!navigation.isFocused()) navigation.dispatch(showModule);
      if (!isSaving) askFirst(go); // While it is being saved, it is too late for questions.
    };
    if (saveFirst) void inTime(saveFirst()).then(go, ask);
    else ask();
  });

  return (go?: () => void) => {
    // The person may have left the screen, or only its module: then there is nothing to close.
    if (navigation.getState()?.routes.at(-1)?.key !== key) return;
    isLeaving.current = true;
    if (go) go();
    else navigation.goBack();
    isLeaving.current = false;
  };
}

function showModule({ routes, index }: NavigationState) {
  const { name = '', params } = routes[index] ?? {};
  return CommonActions.navigate(name, params);
}
