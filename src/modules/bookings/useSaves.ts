import { useState } from 'react';

import { getApiErrorMessage } from '@/api/errors';
import { isSame } from '@/shared/isSame';
import { createAutosave } from '@/ui/autosave';
import { useUnsaved } from '@/ui/useUnsaved';

/** One request at a time, and the newest values last. */
function createSaves<Values>(send: (values: Values) => Promise<unknown>) {
  let newest: Values | undefined;
  const autosave = createAutosave(async () => newest !== undefined && send(newest), 0);
  return (values: Values) => {
    newest = values;
    autosave.mark();
    return autosave.flush();
  };
}

/**
 * For switches and fields without a button to save them. What is changed shows at once and stays until the stored
 * record has it, so `send` also loads that again. It may use nothing that changes with the screen.
 */
export function useSaves<Values extends object>(stored: Values, send: (values: Values) => Promise<unknown>) {
  const [changed, setChanged] = useState<Values | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [sendInTurn] = useState(() => createSaves(send));
  const values = changed ?? stored;
  useUnsaved({ isChanged: changed !== null, saveFirst: () => sendInTurn(values) });
  return {
    values,
    error,
    /** Shows what is being typed. */
    type: (fields: Partial<Values>) => {
      const typed = { ...values, ...fields };
      setChanged(isSame(typed, stored) ? null : typed);
    },
    save: async (fields: Partial<Values> = {}) => {
      const saved = { ...values, ...fields };
      setChanged(saved);
      setError(null);
      try {
        await sendInTurn(saved);
        setChanged((now) => (now === saved ? null : now));
      } catch (failure) {
        setError(getApiErrorMessage(failure));
      }
    },
  };
}
