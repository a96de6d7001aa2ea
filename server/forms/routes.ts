/*
 * Ties the members' addresses for forms to the functions that do the work. Each handler picks what
 * it needs from the request, such as the organisation, the checked body or the id, and returns the
 * result of one call. Rules about forms belong in those functions, not here.
 */
import { z } from 'zod';

import { createFormSchema, formSubmitSchema, updateFormSchema } from '@/shared';
import { text } from '@/shared/fields.rules';

import type { MemberDoors } from '../core/doors';
import { ADDS, CAN_BE_UNDONE } from '../core/unseen';
import { activeProjects } from './actions';
import { exportResponses, listEveryResponse, listResponses, overview, stats } from './figures';
import { closeForm, createForm, listForms, publishForm, removeForm, updateForm } from './forms';
import { findForm, viewForm } from './records';
import { submit } from './submissions';
import { listTemplates } from './templates';
import { THEMES } from './themes';

export function formRoutes(on: MemberDoors) {
  on.get('/forms', ({ org }) => overview(org));
  // Without `q`, `listForms` gets undefined as its search text.
  on.get('/forms/items', z.object({ q: text().optional() }), ({ org, query }) => listForms(org, query.q));
  // This path and its neighbours also fit the pattern `/forms/:id`, so a form's id must not be one
  // of these words.
  on.get('/forms/templates', () => listTemplates());
  on.get('/forms/themes', () => THEMES);
  on.get('/forms/projects', ({ org }) => activeProjects(org));
  on.get('/forms/actions', ({ org }) => listEveryResponse(org));

  on.post('/forms', createFormSchema, ({ store, org, body }) => createForm(store, org, body));
  on.get('/forms/:id', ({ org, params }) => viewForm(org, findForm(org, params.id)));
  on.patch('/forms/:id', updateFormSchema, ({ store, org, params, body }) => updateForm(store, org, params.id, body));
  on.delete('/forms/:id', ({ org, params, step }) => removeForm(org, params.id, step));
  on.post('/forms/:id/publish', ({ org, params, step }) => publishForm(org, params.id, step));
  on.unseen(CAN_BE_UNDONE).post('/forms/:id/close', ({ org, params }) => closeForm(org, params.id));

  on.get('/forms/:id/responses', ({ org, params }) => listResponses(org, params.id));
  on.get('/forms/:id/stats', ({ org, params }) => stats(org, params.id));
  on.get('/forms/:id/export', ({ org, params }) => exportResponses(org, params.id));
  // Uses the same `submit` as the public pages. With `test` set, a full form still takes the
  // answers, and they do not count towards its limit, but a finished test still runs the form's
  // actions.
  on.unseen(ADDS).post('/forms/:id/test', formSubmitSchema, ({ org, params, body }) =>
    submit(org, findForm(org, params.id), body, { test: true }),
  );
}
