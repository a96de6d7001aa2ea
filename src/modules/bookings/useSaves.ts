import { useState } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { goingOnFrom } from '@/api/goesOnFrom';
import { isSame } from '@/shared/isSame';
import { createAutosave } from '@/ui/autosave';
import { useUnsaved } from '@/ui/useUnsaved';

/** What a record holds on the screen, and what it held when somebody began to change it. */
type Changed<Values> = { before: Values; now: Values };

/** One request at a time, and the newest values last. Each goes on from what the one before it has saved. */
function createSaves<Values extends object>(send: (values: Values) => Promise<unknown>) {
  let newest: Changed<Values> | undefined;
  let saved: Values | undefined;
  const autosave = createAutosave(async () => {
    if (!newest) return;
    const { before, now } = newest;
    await send(goingOnFrom(saved ?? before, { ...now }));
    saved = now;
  }, 0);
  return async (changed: Changed<Values>) => {
    newest = changed;
    autosave.mark();
    await autosave.flush();
    saved = undefined;
  };
}

/**
 * For switches and fields without a button to save them. What is changed shows at once and stays until the stored
 * record has it, so `send` also loads that again. It may use nothing that changes with the screen.
 */
export function useSaves<Values extends object>(stored: Values, send: (values: Values) => Promise<unknown>) {
  const [changed, setChanged] = useState<Changed<Values> | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [sendInTurn] = useState(() => createSaves(send));
  const { before, now: values } = changed ?? { before: stored, now: stored };
  useUnsaved({ isChanged: changed !== null, saveFirst: () => sendInTurn({ before, now: values }) });
  return {
    values,
    error,
    /** Shows what is being typed. */
    type: (fields: Partial<Values>) => {
      const now = { ...values, ...fields };
      setChanged(isSame(now, before) ? null : { before, now });
    },
    save: async (fields: Partial<Values> = {}) => {
      const now = { ...values, ...fields };
      if (isSame(now, before)) return setChanged(null);
      const saving = { before, now };
      setChanged(saving);
      setError(null);
      try {
        await sendInTurn(saving);
        setChanged((last) => (last === saving ? null : last));
      } catch (failure) {
        setError(getApiErrorMessage(failure));
      }
    },
  };
}
