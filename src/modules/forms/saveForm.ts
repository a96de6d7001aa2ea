import { apiClient } from '@/api/client';
import { RequestFailure } from '@/api/http';
import type { FormRecord } from '@/shared/forms';
import { placeInWords } from '@/shared/placeInWords';
import type { UpdateForm } from '@/shared/requests';

/** Saves what one page has changed of a form. A refusal names the place as the form's builder shows it. */
export const saveForm = (id: string, request: UpdateForm): Promise<FormRecord> =>
  apiClient.updateForm(id, request).catch(nameThePlace);

const PLACES: Record<string, string> = {
  fields: 'question',
  logic: 'rule',
  help: 'help text',
  maxResponses: 'response limit',
};

/** A place in a form as its builder shows it: "Page 1, question 5, label". */
export const placeOf = (path: (string | number)[]) =>
  placeInWords(path.filter((part) => part !== 'draft' && part !== 'settings').map((part) => PLACES[part] ?? part));

type Issue = { path: (string | number)[]; message: string };

function nameThePlace(failure: unknown): never {
  const { status, body } = failure instanceof RequestFailure ? failure : {};
  const { issues } = Object(body) as { issues?: Issue[] };
  if (!issues) throw failure;
  throw new RequestFailure(status, { issues: issues.map(({ path, message }) => ({ path: placeOf(path), message })) });
}
