import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { createPersonalStore } from '@/session/person';
import { keepState } from '@/session/unfinished';
import { isKept } from '@/ui/forms/useKeptForm';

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

/** Shows another page in place of this one. The screen stays, so screen readers are told the page. */
export function useShowPage() {
  const { setParams } = useNavigation<NavigationProp<FormsRoutes, 'FormsHome'>>();
  return (path: FormsPath) => {
    setParams({ path, label: TITLES[path] });
    sayAloud(TITLES[path]);
  };
}

export function useOpenForm() {
  const showPage = useShowPage();
  const { getState } = useNavigation<NavigationProp<FormsRoutes, 'FormsHome'>>();
  const { params } = useRoute<RouteProp<FormsRoutes, 'FormsHome'>>();
  return (id: string) => {
    // Somebody who has gone to another page stays there.
    if (getState().routes[0]?.params?.path !== params?.path) return;
    selectForm(id);
    showPage('builder');
  };
}
