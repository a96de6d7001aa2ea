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

export const NOTHING = { now: {}, before: {} };

const only = <Values extends object>(fields: Partial<Values>, isWanted: (name: keyof Values) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name as keyof Values))) as Partial<Values>;

/** What differs from the stored record. A field that is typed back to what it was counts as untouched. */
const changesTo = <Values extends object>(stored: Values, { now, before }: Typed<Values>) =>
  only(now, (name) => !isSame(now[name], stored[name]) && !(name in before && isSame(now[name], before[name])));

/**
 * The state of a form over a stored record, or over the empty one of something new. Fields that nobody has touched
 * follow the record; the others keep what is typed, whatever loads meanwhile. Give it to useUnsaved as it is.
 *
 * The id says which record it is: by it, what is typed finds its place again after the end of the app, even where a
 * colleague has changed the record meanwhile. Without one, only an equal record counts as the same.
 */
export function useForm<Values extends object>(stored: Values, id?: string) {
  const [typed, setTyped] = useState<Typed<Values>>(NOTHING);
  useUnfinished(stored, id, Object.keys(typed.now).length > 0 ? typed : null, setTyped);
  return useFormOver(stored, [typed, setTyped]);
}

/** The same where what is typed outlives the screen: see useKeptForm. */
export function useFormOver<Values extends object>(stored: Values, [typed, setTyped]: Keeping<Values>) {
  const [isSaving, setSaving] = useState(false);
  const changes = changesTo(stored, typed);
  const change = (fields: Partial<Values> | ((values: Values) => Partial<Values>)) =>
    setTyped(({ now: last, before }) => {
      const added = typeof fields === 'function' ? fields({ ...stored, ...last }) : fields;
      const all = { ...last, ...added };
      // What is typed back while it is being saved differs from what the record will hold.
      const now = isSaving ? all : changesTo(stored, { now: all, before });
      return { now, before: only({ ...stored, ...before }, (name) => name in now) };
    });
  return {
    values: { ...stored, ...changes },
    /** Only what the person has changed. */
    changes,
    isChanged: Object.keys(changes).length > 0,
    isSaving,
    change,
    /**
     * Sends what the form holds: all of it, or the changes alone. Both say what they go on from, so that nothing newer
     * is replaced unseen; where the request looks different from the form, requestFrom says it on. Then the form
     * follows the record again, but for what was typed meanwhile. What the button itself says of a field is named here,
     * and so is who gets to read what is saved: that is meant also where the record said the same.
     */
    save: async (
      send: (values: Values, changes: Partial<Values>) => Promise<unknown>,
      chosen: Partial<Values> = {},
    ): Promise<void> => {
      change(chosen);
      const changed = { ...changesTo(stored, { ...typed, now: { ...typed.now, ...chosen } }), ...chosen };
      const values = { ...stored, ...changed };
      const shown = { ...stored, ...only(typed.before, (name) => name in changed) };
      const repeated = only(chosen, (name) => isSame(chosen[name], shown[name]));
      // A field that stays as it was counts as left alone, and follows a colleague. Here it goes on from nothing.
      const seen = { ...shown, ...Object.fromEntries(Object.keys(repeated).map((name) => [name, null])) };
      const before = only(seen, (name) => name in changed);
      setSaving(true);
      await send(goingOnFrom(seen, values), goingOnFrom(before, changed))
        .then(() => setTyped(({ now }) => ({ now: only(now, (name) => !isSame(now[name], values[name])), before: {} })))
        .finally(() => setSaving(false));
    },
    /** Forgets what was typed. */
    reset: () => setTyped(() => NOTHING),
  };
}
