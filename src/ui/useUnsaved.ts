import { useNavigation, usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { inTime, useAskFirst } from './useAskFirst';
import { useToFront } from './useToFront';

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
  const askFirst = useAskFirst(isChanged, { saveFirst });
  const toFront = useToFront();

  usePreventRemove(isChanged, ({ data: { action } }) => {
    const go = () => navigation.dispatch({ source: undefined, ...action }); // It may have come from elsewhere.
    if (isLeaving.current) return go();
    const ask = (failure?: unknown) => {
      toFront(action); // People see what they are asked about.
      if (!isSaving) askFirst(go, failure); // While it is being saved, it is too late for questions.
    };
    if (!saveFirst) return ask();
    // Whoever goes elsewhere while it is being saved stays there, and the form stays open.
    const wasHere = navigation.isFocused();
    const hasLeft = () => navigation.isFocused() !== wasHere;
    void inTime(saveFirst()).then(
      () => hasLeft() || go(),
      (failure) => hasLeft() || ask(failure),
    );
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
