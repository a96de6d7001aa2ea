import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { RequestFailure } from '@/api/http';
import { holdPage } from '@/platform/holdPage';
import { useAction } from '@/ui/loading/useAction';
import { useToFront } from '@/ui/ways/useToFront';

import { confirm } from './dialogs';

const QUESTION = {
  title: 'Discard changes?',
  message: 'Your changes are not saved.',
  action: 'Discard',
  keep: 'Keep editing',
};

/** The question with a reason, where the server has refused what was typed or could not be reached. */
const questionAfter = (failure: unknown) =>
  failure instanceof RequestFailure
    ? { ...QUESTION, message: `${getApiErrorMessage(failure)} ${QUESTION.message}` }
    : QUESTION;

/** How many milliseconds the way out waits for a save. */
const PATIENCE = 5000;

/** Whether the question is open. One serves all that is unsaved on a screen. */
let isAsked = false;

async function mayForget(failure: unknown) {
  if (isAsked) return false;
  isAsked = true;
  const answer = await confirm(questionAfter(failure));
  isAsked = false;
  return answer;
}

export const inTime = (work: Promise<unknown>) =>
  Promise.race([work, new Promise((_, tooLate) => setTimeout(tooLate, PATIENCE))]);

type Unsaved = { save: () => Promise<unknown>; show: () => void };

/** The unsaved forms on all open screens, the latest last. */
const unsaved = new Set<Unsaved>();

/** Asks before a person signs out: what can be saved is saved, and they see the rest and decide. */
export async function mayForgetAll() {
  const places = [...unsaved];
  const ends = await Promise.allSettled(places.map(({ save }) => inTime(save())));
  const last = ends.findLastIndex(({ status }) => status === 'rejected');
  const lost = ends[last];
  if (lost?.status !== 'rejected') return true;
  places[last]?.show();
  return confirm(questionAfter(lost.reason));
}

const cannotSave = () => Promise.reject(new Error('not saved'));

type Ways = {
  /** Saves, and fails where something stays unsaved. */
  saveFirst?: () => Promise<unknown>;
  /** Brings the form to the front, where it does not stand on this very screen. */
  show?: () => void;
};

/**
 * Guards unsaved content. The browser asks before it closes the page, signing out saves or asks, and so does the
 * function that this gives before it goes on.
 */
export function useAskFirst(isUnsaved: boolean, { saveFirst = cannotSave, show }: Ways = {}) {
  const toFront = useToFront();
  const save = useEffectEvent(() => saveFirst());
  const present = useEffectEvent(() => (show ?? toFront)());
  useEffect(() => {
    if (!isUnsaved) return;
    const release = holdPage();
    const place = { save: () => save(), show: () => present() };
    unsaved.add(place);
    return () => {
      release();
      unsaved.delete(place);
    };
  }, [isUnsaved]);
  const question = useAction(async (go: () => void, failure?: unknown) => {
    if (await mayForget(failure)) go();
  });
  // Something may have been typed since an answer was asked for that now leads elsewhere.
  const latest = useRef(isUnsaved);
  useEffect(() => {
    latest.current = isUnsaved;
  });
  return (go: () => void, failure?: unknown) => (latest.current ? question.run(go, failure) : go());
}

/** Guards what a person types into a sheet, as long as it differs from what stood there first. */
export function useTyped(typed: unknown) {
  const now = JSON.stringify(typed);
  const [first] = useState(now);
  return useAskFirst(now !== first);
}
