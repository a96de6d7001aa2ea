import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';

/** Where somebody goes who leaves the screen as soon as all is saved. */
type Leaving = { go: () => void; stay: () => void };

/**
 * Saves switches and fields that have no button for it. What is changed shows at once. One request runs at a time; the
 * next one goes on from what it has made of the record, so `send` also loads that again.
 */
export function useSaves<Values extends object>(
  id: string,
  stored: Values,
  send: (values: Values) => Promise<unknown>,
) {
  const { values, change, isChanged, isSaving, save } = useForm(stored, id);
  const [isDue, setDue] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const leaving = useRef<Leaving | null>(null);
  const saveFirst = () => {
    setDue(true);
    return new Promise<void>((go, stay) => {
      leaving.current = { go, stay };
    });
  };
  useUnsaved({ isChanged: isChanged || isSaving, saveFirst });

  const goOn = useEffectEvent(() => {
    if (isSaving) return;
    if (isDue) {
      setDue(false);
      setError(null);
      if (isChanged) return void save(send).catch((failure) => setError(getApiErrorMessage(failure)));
    }
    leaving.current?.[isChanged ? 'stay' : 'go']();
    leaving.current = null;
  });
  useEffect(() => goOn());

  return {
    values,
    error,
    /** Shows what is being typed. */
    type: change,
    save: (fields: Partial<Values> = {}) => {
      change(fields);
      setDue(true);
    },
  };
}
