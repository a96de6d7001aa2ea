/*
 * Supplies the calls for forms on a given REST client: creating and editing them, publishing and
 * closing, and reading responses, statistics and exports. Fixed lists such as templates and themes
 * have their own paths beside those of single forms.
 */
import type {
  FormExport,
  FormProject,
  FormRecord,
  FormResponse,
  FormStats,
  FormSummary,
  FormsOverview,
  FormTemplate,
  FormTestResult,
  FormThemePreset,
} from '@/shared/forms';
import type { CreateForm, FormSubmission, UpdateForm } from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

export const formOperations = (rest: RestClient) => ({
  formsOverview: () => rest.get<FormsOverview>('/forms'),
  // An unset search is left out, which asks for the forms without a filter.
  formsItems: (q?: string) => rest.get<FormSummary[]>('/forms/items', ifSet({ q })),
  form: (id: string) => rest.get<FormRecord>(url`/forms/${id}`),
  createForm: (input: CreateForm) => rest.post<FormRecord>('/forms', input),
  updateForm: (id: string, input: UpdateForm) => rest.patch<FormRecord>(url`/forms/${id}`, input),
  // Publishing passes what was seen through `step`, with an empty object as body; closing needs no
  // such state and is a plain post.
  publishForm: (id: string, seen?: object) => rest.step<FormRecord>(url`/forms/${id}/publish`, seen, {}),
  closeForm: (id: string) => rest.post<FormRecord>(url`/forms/${id}/close`, {}),
  formResponses: (id: string) => rest.get<FormResponse[]>(url`/forms/${id}/responses`),
  formTemplates: () => rest.get<FormTemplate[]>('/forms/templates'),
  formThemes: () => rest.get<FormThemePreset[]>('/forms/themes'),
  formProjects: () => rest.get<FormProject[]>('/forms/projects'),
  /** The responses of all forms, each with what it created. */
  formActions: () => rest.get<FormResponse[]>('/forms/actions'),
  formStats: (id: string) => rest.get<FormStats>(url`/forms/${id}/stats`),
  formExport: (id: string) => rest.get<FormExport>(url`/forms/${id}/export`),
  formTest: (id: string, input: FormSubmission) => rest.post<FormTestResult>(url`/forms/${id}/test`, input),
  // Drops the reply so that callers get no value, while a failure still rejects.
  removeForm: (id: string, seen?: object) => rest.delete(url`/forms/${id}`, seen).then(() => {}),
});
