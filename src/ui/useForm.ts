import { useState } from 'react';

import { isSame } from '@/shared/isSame';

/** What somebody has typed into a form, and the way to change it. */
export type Typed<Values> = [
  typed: Partial<Values>,
  setTyped: (change: (before: Partial<Values>) => Partial<Values>) => void,
];

/** What differs from the stored record. A field that is typed back to what it was counts as untouched. */
function changesTo<Values extends object>(stored: Values, typed: Partial<Values>): Partial<Values> {
  const differs = ([name, value]: [string, unknown]) => !isSame(value, stored[name as keyof Values]);
  return Object.fromEntries(Object.entries(typed).filter(differs)) as Partial<Values>;
}

/**
 * The state of a form over a stored record, or over the empty one of something new. Fields that nobody has touched
 * follow the record; the others keep what is typed, whatever loads meanwhile. Give it to useUnsaved as it is.
 */
export const useForm = <Values extends object>(stored: Values) =>
  useFormOver(stored, useState<Partial<Values>>({}) satisfies Typed<Values>);

/** The same where what is typed outlives the screen: see useKeptForm. */
export function useFormOver<Values extends object>(stored: Values, [typed, setTyped]: Typed<Values>) {
  const [isSaving, setSaving] = useState(false);
  const changes = changesTo(stored, typed);
  const values = { ...stored, ...changes };
  return {
    values,
    /** Only what the person has changed: sent alone, it leaves a colleague's changes to the rest in place. */
    changes,
    isChanged: Object.keys(changes).length > 0,
    isSaving,
    change: (fields: Partial<Values> | ((values: Values) => Partial<Values>)) =>
      setTyped((before) => {
        const added = typeof fields === 'function' ? fields({ ...stored, ...before }) : fields;
        return changesTo(stored, { ...before, ...added });
      }),
    /** Sends what the form holds. Then the form follows the record again, but for what was typed meanwhile. */
    save: async (send: (values: Values, changes: Partial<Values>) => Promise<unknown>) => {
      setSaving(true);
      await send(values, changes).finally(() => setSaving(false));
      const isNewer = ([name, value]: [string, unknown]) => !isSame(value, values[name as keyof Values]);
      setTyped((now) => Object.fromEntries(Object.entries(now).filter(isNewer)) as Partial<Values>);
    },
    /** Forgets what was typed. */
    reset: () => setTyped(() => ({})),
  };
}
