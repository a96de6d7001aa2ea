import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import type { FormAction, FormPage, FormRecord, FormRule, FormSchema, FormSettings } from '@/shared/forms';

import { type Edited, merge, mergePages } from './merge';

type Changes = {
  theme?: FormSchema['theme'];
  settings?: Partial<FormSettings>;
  pages?: Edited<FormPage>;
  logic?: Edited<FormRule>;
  actions?: Edited<FormAction>;
};

/**
 * Saves what one page has changed of a draft. All else stays as the server holds it now: a colleague may be at work on
 * the same form.
 */
export async function saveDraft(
  id: string,
  { theme, settings, pages, logic, actions }: Changes,
  names: Partial<Pick<FormRecord, 'name' | 'slug'>> = {},
): Promise<FormRecord> {
  const { draft } = await apiClient.form(id);
  const changed = {
    pages: pages ? mergePages(pages, draft.pages) : draft.pages,
    logic: logic ? merge(logic, draft.logic) : draft.logic,
    actions: actions ? merge(actions, draft.actions) : draft.actions,
    theme: theme ?? draft.theme,
    settings: { ...draft.settings, ...settings },
  };
  return apiClient.updateForm(id, { ...names, draft: changed }).catch(nameThePlace);
}

const PLACES: Record<string, string> = {
  pages: 'page',
  fields: 'question',
  options: 'option',
  logic: 'rule',
  actions: 'action',
  help: 'help text',
  consentLabel: 'consent label',
  maxResponses: 'response limit',
};

/** Where in a form something will not do, as its builder sees it: "Page 1, question 5, label". */
export const placeOf = (path: (string | number)[]) =>
  path
    .filter((part) => part !== 'draft' && part !== 'settings')
    .map((part) => (typeof part === 'number' ? part + 1 : (PLACES[part] ?? part)))
    .join(' ')
    .replace(/(\d) /g, '$1, ')
    .replace(/^./, (letter) => letter.toUpperCase());

type Issue = { path: (string | number)[]; message: string };

function nameThePlace(failure: unknown): never {
  const { status, body } = failure instanceof RequestFailure ? failure : {};
  const { issues } = Object(body) as { issues?: Issue[] };
  if (!issues) throw failure;
  throw new RequestFailure(status, { issues: issues.map(({ path, message }) => ({ path: placeOf(path), message })) });
}
