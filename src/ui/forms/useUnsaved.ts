import { useNavigation, usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { inTime, useAskFirst } from '@/ui/dialogs/useAskFirst';
import { useToFront } from '@/ui/ways/useToFront';

/** The state of a form, from useForm or kept elsewhere. */
type Form = {
  isChanged: boolean;
  isSaving?: boolean;
  /**
   * Saves before the way out, for an editor that saves by itself. The question comes only when that fails or takes too
   * long.
   */
  saveFirst?: () => Promise<unknown>;
};

/**
 * Asks before anything leads away from a form with unsaved values: the way back of phone, browser and screen, an entry
 * of the drawer, a closed page. It gives the one way out that does not ask, for Cancel and for what follows a save:
 * leave() goes back, leave(() => navigation.replace(…)) does something else.
 */
export function useUnsaved({ isChanged, isSaving = false, saveFirst }: Form) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const isLeaving = useRef(false);
  const askFirst = useAskFirst(isChanged, { saveFirst });
  const toFront = useToFront();

  usePreventRemove(isChanged, ({ data: { action } }) => {
    const go = () => navigation.dispatch({ source: undefined, ...action }); // The action may have come from another screen.
    if (isLeaving.current) return go();
    const ask = (failure?: unknown) => {
      toFront(action); // People see the form that they are asked about.
      if (!isSaving) askFirst(go, failure); // During a save it is too late for questions.
    };
    if (!saveFirst) return ask();
    // Somebody who goes elsewhere during a save stays there, and the form stays open.
    const wasHere = navigation.isFocused();
    const hasLeft = () => navigation.isFocused() !== wasHere;
    void inTime(saveFirst()).then(
      () => hasLeft() || go(),
      (failure) => hasLeft() || ask(failure),
    );
  });

  return (go?: () => void) => {
    // The person may have left the screen, or only its module. Then there is nothing to close.
    if (navigation.getState()?.routes.at(-1)?.key !== key) return;
    isLeaving.current = true;
    if (go) go();
    else navigation.goBack();
    isLeaving.current = false;
  };
}
