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

/**
 * Notices when something that a person types differs from what stood there first. As long as it does, the browser
 * asks before it closes the page, and `askFirst` before it goes on.
 */
export function useTyped(typed: unknown) {
  const now = JSON.stringify(typed);
  const [first] = useState(now);
  const isChanged = now !== first;
  useEffect(() => (isChanged ? holdPage() : undefined), [isChanged]);
  const question = useAction(async (go: () => void) => {
    if (await confirm(QUESTION)) go();
  }, '');
  return { isChanged, askFirst: (go: () => void) => (isChanged ? question.run(go) : go()) };
}
