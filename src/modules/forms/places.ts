import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { createPersonalStore } from '@/session/person';
import { keepState } from '@/session/unfinished';
import { isKept } from '@/ui/forms/useKeptForm';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import type { FormsRoutes } from './routes';

/** The pages by their paths, as in the drawer. */
export const TITLES = {
  '': 'All forms',
  builder: 'Builder',
  responses: 'Responses',
  logic: 'Logic & actions',
  templates: 'Templates',
  themes: 'Themes',
  public: 'Public form',
  actions: 'Action log',
} as const;
export type FormsPath = keyof typeof TITLES;

/** The form that the person works on. All pages are about the same one, whichever way they are opened. */
export const useSelectedForm = createPersonalStore<{ id: string | null }>(() => ({ id: null }));
// After the phone has ended the app, people go on with the form that they were changing.
keepState('selected form', useSelectedForm, ({ id }) => (id && isKept(id) ? { id } : {}));
export const selectForm = (id: string | null) => useSelectedForm.setState({ id });

type Screen = RouteProp<FormsRoutes, 'FormsHome'>;

/** Shows another page in place of this one. The screen stays, so screen readers are told the page. */
function usePages() {
  const { setParams } = useNavigation<NavigationProp<FormsRoutes, 'FormsHome'>>();
  return (path: string, before: string[]) => {
    const label = TITLES[path as FormsPath];
    setParams({ path, label, before });
    sayAloud(label);
  };
}

export function useShowPage() {
  const show = usePages();
  const { params: { path: last = '', before = [] } = {} } = useRoute<Screen>();
  return (path: FormsPath) => show(path, path === '' ? [] : [...before, last]);
}

/** Has Back lead to the page from which this one was opened. */
export function useBackToPage() {
  const show = usePages();
  const { params: { before = [] } = {} } = useRoute<Screen>();
  useSystemBack(before.length > 0, () => show(before.at(-1) ?? '', before.slice(0, -1)));
}

export function useOpenForm() {
  const showPage = useShowPage();
  const { getState } = useNavigation<NavigationProp<FormsRoutes, 'FormsHome'>>();
  const { params } = useRoute<Screen>();
  return (id: string) => {
    // Somebody who has gone to another page stays there.
    if (getState().routes[0]?.params?.path !== params?.path) return;
    selectForm(id);
    showPage('builder');
  };
}
