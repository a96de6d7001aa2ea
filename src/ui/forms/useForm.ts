import { useState } from 'react';

import { goingOnFrom, ofWish } from '@/api/goesOnFrom';
import { isSame } from '@/shared/basics/isSame';
import { newId } from '@/shared/basics/newId';

import { useUnfinished } from './useUnfinished';

/**
 * Typed values, and those that stood in the same fields when the person began. The wish names what they ask for: it begins
 * with the first word, and ends when the form is saved, left or emptied.
 */
export type Typed<Values> = { now: Partial<Values>; before: Partial<Values>; wish?: string };

/** The typed values, and the way to change them. */
export type Keeping<Values> = [
  typed: Typed<Values>,
  setTyped: (change: (last: Typed<Values>) => Typed<Values>) => void,
];

export const NOTHING: Typed<object> = { now: {}, before: {} };

const only = <Values extends object>(fields: Partial<Values>, isWanted: (name: keyof Values) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name as keyof Values))) as Partial<Values>;

/** The fields that differ from the stored record. One that is typed back to what it was counts as untouched. */
const changesTo = <Values extends object>(stored: Values, { now, before }: Typed<Values>) =>
  only(now, (name) => !isSame(now[name], stored[name]) && !(name in before && isSame(now[name], before[name])));

/**
 * The state of a form over a stored record, or over the empty one of something new. Fields that nobody has touched
 * follow the record; the others keep what is typed, whatever loads meanwhile. Give it to useUnsaved as it is. The id
 * names the record, so that typed values find their place again after the end of the app, even where a colleague has
 * changed the record meanwhile. Without an id, only an equal record counts as the same.
 */
export function useForm<Values extends object>(stored: Values, id?: string) {
  const [typed, setTyped] = useState<Typed<Values>>(NOTHING);
  useUnfinished(stored, id, Object.keys(typed.now).length > 0 ? typed : null, setTyped);
  return useFormOver(stored, [typed, setTyped]);
}

/** A form whose typed values are kept elsewhere, to outlive the screen: see useKeptForm. */
export function useFormOver<Values extends object>(stored: Values, [typed, setTyped]: Keeping<Values>) {
  const [isSaving, setSaving] = useState(false);
  const changes = changesTo(stored, typed);
  const change = (fields: Partial<Values> | ((values: Values) => Partial<Values>)) =>
    setTyped(({ now: last, before, wish = newId() }) => {
      const added = typeof fields === 'function' ? fields({ ...stored, ...last }) : fields;
      const all = { ...last, ...added };
      // A value that is typed back during a save differs from what the record will hold.
      const now = isSaving ? all : changesTo(stored, { now: all, before });
      const isEmpty = Object.keys(now).length === 0;
      return { now, before: only({ ...stored, ...before }, (name) => name in now), wish: isEmpty ? undefined : wish };
    });
  return {
    values: ofWish(typed.wish, { ...stored, ...changes }),
    /** The changed values alone. */
    changes,
    isChanged: Object.keys(changes).length > 0,
    isSaving,
    change,
    /**
     * Sends the values of the form: all of them, or the changes alone. Both know the record that they go on from
     * (optimistic locking), so that nothing newer is replaced unseen; requestFrom hands that on to a request of another
     * shape. Then the form follows the record again, but for what was typed meanwhile. `repeated` names values that are
     * meant also where the record holds the same, such as what the button itself says of a field, or who gets to read
     * what is saved.
     */
    save: async (
      send: (values: Values, changes: Partial<Values>) => Promise<unknown>,
      chosen: Partial<Values> = {},
    ): Promise<void> => {
      change(chosen);
      const changed = { ...changesTo(stored, { ...typed, now: { ...typed.now, ...chosen } }), ...chosen };
      const values = ofWish(typed.wish, { ...stored, ...changed });
      const shown = { ...stored, ...only(typed.before, (name) => name in changed) };
      const repeated = only(chosen, (name) => isSame(chosen[name], shown[name]));
      // An unchanged field counts as left alone, and follows a colleague. These are meant as they are, so they go on
      // from nothing.
      const seen = { ...shown, ...Object.fromEntries(Object.keys(repeated).map((name) => [name, null])) };
      const before = only(seen, (name) => name in changed);
      setSaving(true);
      await send(goingOnFrom(seen, values), goingOnFrom(before, ofWish(typed.wish, changed)))
        .then(() => setTyped(({ now }) => ({ now: only(now, (name) => !isSame(now[name], values[name])), before: {} })))
        .finally(() => setSaving(false));
    },
    /** Forgets the typed values. */
    reset: () => setTyped(() => NOTHING),
  };
}
