import { useEffect, useState } from 'react';

import { holdPage } from '@/platform/holdPage';

import { confirm } from './dialogs';
import { useAction } from './useAction';

const QUESTION = {
  title: 'Discard changes?',
  message: 'What you have typed is not saved.',
  action: 'Discard',
  keep: 'Keep editing',
};

/** While something is unsaved, the browser asks before it closes the page, and the function given here before it goes on. */
export function useAskFirst(isUnsaved: boolean) {
  useEffect(() => (isUnsaved ? holdPage() : undefined), [isUnsaved]);
  const question = useAction(async (go: () => void) => {
    if (await confirm(QUESTION)) go();
  });
  return (go: () => void) => (isUnsaved ? question.run(go) : go());
}

/** The same for what a person types into a sheet: as long as it differs from what stood there first. */
export function useTyped(typed: unknown) {
  const now = JSON.stringify(typed);
  const [first] = useState(now);
  return useAskFirst(now !== first);
}
