import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import type { FormRecord } from '@/shared/forms';
import type { UpdateForm } from '@/shared/requests';

/** Saves what one page has changed of a form. A refusal names the place as the form's builder shows it. */
export const saveForm = (id: string, request: UpdateForm): Promise<FormRecord> =>
  apiClient.updateForm(id, request).catch(nameThePlace);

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

/** A place in a form as its builder shows it: "Page 1, question 5, label". */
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
