import { useState } from 'react';

import { goingOnFrom } from '@/api/goesOnFrom';
import { isSame } from '@/shared/isSame';

import { useUnfinished } from './useUnfinished';

/** What somebody has typed into a form, and what stood in those fields when they began. */
export type Typed<Values> = { now: Partial<Values>; before: Partial<Values> };

/** Where that is kept, and the way to change it. */
export type Keeping<Values> = [
  typed: Typed<Values>,
  setTyped: (change: (last: Typed<Values>) => Typed<Values>) => void,
];

const NOTHING = { now: {}, before: {} };

const only = <Values extends object>(fields: Partial<Values>, isWanted: (name: keyof Values) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name as keyof Values))) as Partial<Values>;

/** What differs from the stored record. A field that is typed back to what it was counts as untouched. */
const changesTo = <Values extends object>(stored: Values, { now, before }: Typed<Values>) =>
  only(now, (name) => !isSame(now[name], stored[name]) && !(name in before && isSame(now[name], before[name])));

/**
 * The state of a form over a stored record, or over the empty one of something new. Fields that nobody has touched
 * follow the record; the others keep what is typed, whatever loads meanwhile. Give it to useUnsaved as it is.
 */
export function useForm<Values extends object>(stored: Values) {
  const [typed, setTyped] = useState<Typed<Values>>(NOTHING);
  useUnfinished(stored, Object.keys(typed.now).length > 0 ? typed : null, setTyped);
  return useFormOver(stored, [typed, setTyped]);
}

/** The same where what is typed outlives the screen: see useKeptForm. */
export function useFormOver<Values extends object>(stored: Values, [typed, setTyped]: Keeping<Values>) {
  const [isSaving, setSaving] = useState(false);
  const changes = changesTo(stored, typed);
  const values = { ...stored, ...changes };
  return {
    values,
    /** Only what the person has changed. */
    changes,
    isChanged: Object.keys(changes).length > 0,
    isSaving,
    change: (fields: Partial<Values> | ((values: Values) => Partial<Values>)) =>
      setTyped(({ now: last, before }) => {
        const added = typeof fields === 'function' ? fields({ ...stored, ...last }) : fields;
        const now = changesTo(stored, { now: { ...last, ...added }, before });
        return { now, before: only({ ...stored, ...before }, (name) => name in now) };
      }),
    /**
     * Sends what the form holds: all of it, or the changes alone. Both say what they go on from, so that nothing newer
     * is replaced unseen; where the request looks different from the form, requestFrom says it on. Then the form
     * follows the record again, but for what was typed meanwhile.
     */
    save: async (send: (values: Values, changes: Partial<Values>) => Promise<unknown>) => {
      const seen = { ...stored, ...only(typed.before, (name) => name in changes) };
      const before = only(seen, (name) => name in changes);
      setSaving(true);
      await send(goingOnFrom(seen, { ...values }), goingOnFrom(before, { ...changes })).finally(() => setSaving(false));
      setTyped(({ now }) => ({ now: only(now, (name) => !isSame(now[name], values[name])), before: {} }));
    },
    /** Forgets what was typed. */
    reset: () => setTyped(() => NOTHING),
  };
}
