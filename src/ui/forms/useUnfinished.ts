import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

import { isAnythingWaiting, keepUnfinished, takeUnfinished } from '@/session/unfinished';
import { fingerprint } from '@/shared/basics/fingerprint';

/**
 * Keeps typed values beyond the end of the app, and of the session: they wait for the same person on the same screen,
 * over the same record.
 */
export function useUnfinished<Typed>(
  stored: object,
  id: string | undefined,
  typed: Typed | null,
  show: (typed: Typed) => void,
) {
  const { name, params } = use(NavigationRouteContext) ?? {};
  const placeOf = () => `${name} ${fingerprint(id ? [id, Object.keys(stored)] : [params, stored])}`;
  const read = useEffectEvent(() => Object.fromEntries(typed ? [[placeOf(), typed]] : []));
  useEffect(() => keepUnfinished(() => read()), []);
  // The record may come later than the form.
  useEffect(() => {
    const found = isAnythingWaiting() && takeUnfinished<Typed>(placeOf());
    if (found) show(found);
  });
}
