import { useEffect, useEffectEvent, useState } from 'react';

import { holdPage } from '@/platform/holdPage';

import { confirm } from './dialogs';
import { useAction } from './useAction';

const QUESTION = {
  title: 'Discard changes?',
  message: 'What you have typed is not saved.',
  action: 'Discard',
  keep: 'Keep editing',
};

/** How long the way out waits for a save. */
const PATIENCE = 5000;

export const inTime = (work: Promise<unknown>) =>
  Promise.race([work, new Promise((_, tooLate) => setTimeout(tooLate, PATIENCE))]);

/** The ways to save what is unsaved on all open screens. */
const unsaved = new Set<() => Promise<unknown>>();

/** Before a person signs out: what can be saved is saved, and they are asked about the rest. */
export async function mayForgetAll() {
  const ends = await Promise.allSettled([...unsaved].map((save) => inTime(save())));
  return ends.every(({ status }) => status === 'fulfilled') || confirm(QUESTION);
}

const cannotSave = () => Promise.reject(new Error('not saved'));

/**
 * While something is unsaved, the browser asks before it closes the page, signing out saves it or asks, and so does
 * the function given here before it goes on.
 */
export function useAskFirst(isUnsaved: boolean, saveFirst: () => Promise<unknown> = cannotSave) {
  const save = useEffectEvent(() => saveFirst());
  useEffect(() => {
    if (!isUnsaved) return;
    const release = holdPage();
    const saveNow = () => save();
    unsaved.add(saveNow);
    return () => {
      release();
      unsaved.delete(saveNow);
    };
  }, [isUnsaved]);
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
