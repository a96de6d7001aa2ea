import {
  convertLeadSchema,
  createActivitySchema,
  createCrmNoteSchema,
  createDealSchema,
  createLeadSchema,
  crmImportSchema,
  crmSubjectQuerySchema,
  dealQuerySchema,
  forecastQuerySchema,
  setQuotaSchema,
  updateActivitySchema,
  updateDealSchema,
  updateLeadSchema,
  updatePipelineSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { inTurn } from '../core/jobs';
import { convertLead, deleteDeal } from './conversion';
import { enterDeal, getBoard, listDeals, updateDeal } from './deals';
import { getForecast, setQuota } from './forecast';
import { createActivity, createNote, listActivities, listNotes, updateActivity } from './history';
import { importDeals } from './import';
import { createLead, listLeads, updateLead } from './leads';
import { listAccounts, listPeople } from './people';
import { updatePipeline } from './pipeline';

export function crmRoutes(on: MemberDoors) {
  on.get('/crm', ({ org }) => getBoard(org));
  on.patch('/crm/pipeline', updatePipelineSchema, ({ org, body }) => updatePipeline(org, body));
  on.get('/crm/deals', dealQuerySchema, ({ org, query }) => listDeals(org, query.q));
  on.post('/crm/deals', createDealSchema, ({ org, user, body }) => enterDeal(org, user, body));
  on.patch('/crm/deals/:id', updateDealSchema, ({ org, params, body }) => updateDeal(org, params.id, body));
  on.delete('/crm/deals/:id', ({ org, params, step }) => deleteDeal(org, params.id, step));

  on.get('/crm/leads', ({ org }) => listLeads(org));
  on.post('/crm/leads', createLeadSchema, ({ org, user, body }) => createLead(org, user, body));
  on.patch('/crm/leads/:id', updateLeadSchema, ({ org, params, body }) => updateLead(org, params.id, body));
  on.post('/crm/leads/:id/convert', convertLeadSchema, ({ org, user, params, step }) =>
    convertLead(org, user, params.id, step),
  );

  on.get('/crm/activities', crmSubjectQuerySchema, ({ org, query }) => listActivities(org, query));
  on.post('/crm/activities', createActivitySchema, ({ org, body }) => createActivity(org, body));
  on.patch('/crm/activities/:id', updateActivitySchema, ({ org, params, body }) =>
    updateActivity(org, params.id, body),
  );
  on.get('/crm/notes', crmSubjectQuerySchema, ({ org, query }) => listNotes(org, query));
  on.post('/crm/notes', createCrmNoteSchema, ({ org, user, body }) => createNote(org, user, body));

  on.get('/crm/people', ({ org, user }) => listPeople(org, user));
  on.get('/crm/accounts', ({ org, user }) => listAccounts(org, user));
  on.get('/crm/forecasts', forecastQuerySchema, ({ org, query }) => getForecast(org, query.period));
  on.put('/crm/quotas', setQuotaSchema, ({ org, body }) => setQuota(org, body));
  on.slow(
    '/crm/import',
    crmImportSchema,
    ({ body, ...who }) => inTurn(who, importDeals(who.org, who.user, body)),
    ({ ready }) => ready,
  );
}
