import { useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect } from 'react';

import { keepUnfinished, takeUnfinished } from '@/session/unfinished';
import { fingerprint } from '@/shared/basics/fingerprint';

import type { createComposer, Unfinished } from './composer';

/** Keeps a letter beyond the end of the app, and of the session: its writer goes on with it on the same screen. */
export function useUnfinishedLetter({ unfinished, goOnWith }: ReturnType<typeof createComposer>) {
  const { params } = useRoute();
  const place = `letter ${fingerprint(params ?? null)}`;
  useLayoutEffect(() => {
    const letter = takeUnfinished<Unfinished>(place);
    if (letter) goOnWith(letter);
  }, [place, goOnWith]);
  useEffect(
    () =>
      keepUnfinished(() => {
        const letter = unfinished();
        return letter ? { [place]: letter } : {};
      }),
    [place, unfinished],
  );
}
