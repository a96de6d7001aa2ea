import { createPersonalStore } from '@/session/person';
import { keepState } from '@/session/unfinished';
import { useAskFirst } from '@/ui/dialogs/useAskFirst';

import { NOTHING, type Typed, useFormOver } from './useForm';

/** Typed and unsaved values, by the record that they belong to. */
const useTypedStore = createPersonalStore<Record<string, Typed<object>>>(() => ({}));

keepState('forms', useTypedStore, (typed) => typed);

type Change = (last: Typed<object>) => Typed<object>;

function keepChange(key: string, change: Change) {
  const { [key]: last = NOTHING, ...others } = useTypedStore.getState();
  const typed = change(last);
  useTypedStore.setState(Object.keys(typed.now).length > 0 ? { ...others, [key]: typed } : others, true);
}

/**
 * A form (see useForm) whose unsaved content waits for its writer while they look at other pages and modules. The key
 * names the module, the page and the record: `forms/builder/${id}`.
 */
export function useKeptForm<Values extends object>(key: string, stored: Values) {
  const typed: Typed<Values> = useTypedStore((s) => s[key]) ?? NOTHING;
  return useFormOver(stored, [typed, (change) => keepChange(key, change as Change)]);
}

/**
 * Keeps the forms of a module while people look elsewhere, and asks before the page closes. `show` opens the page and
 * the record that somebody has typed for.
 */
export function useHoldKept(module: string, show: (page: string, record: string) => void) {
  const last = useTypedStore((s) => Object.keys(s).findLast((key) => key.startsWith(`${module}/`)));
  const [, page = '', record = ''] = last?.split('/') ?? [];
  useAskFirst(last !== undefined, { show: () => show(page, record) });
}

const isFor = (record: string) => (key: string) => key.endsWith(`/${record}`);

/** Whether typed values wait for a record. */
export const isKept = (record: string) => Object.keys(useTypedStore.getState()).some(isFor(record));

/** The pages on which typed values wait for a record. */
export const useKeptPages = (record: string) =>
  Object.keys(useTypedStore()).flatMap((key) => (isFor(record)(key) ? (key.split('/')[1] ?? []) : []));

/** Forgets the typed values for a record that is gone. */
export const dropKept = (record: string) =>
  useTypedStore.setState((all) => Object.fromEntries(Object.entries(all).filter(([key]) => !isFor(record)(key))), true);
