/*
 * Offers the CRM requests on a given REST client: the pipeline board, deals, leads, accounts,
 * activities, notes, forecasts and imports. Activities and notes hang on a deal or a lead, and the
 * same optional pair of ids filters both lists.
 */
import type {
  CrmAccount,
  CrmActivity,
  CrmNoteEntry,
  CrmPerson,
  Deal,
  ForecastSummary,
  ImportResult,
  Lead,
  Pipeline,
  PipelineBoard,
} from '@/shared/crm';
import type {
  ConvertLead,
  CreateActivity,
  CreateCrmNote,
  CreateDeal,
  CreateLead,
  CrmImport,
  SetQuota,
  UpdateActivity,
  UpdateDeal,
  UpdateLead,
  UpdatePipeline,
} from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

/** Whose activities or notes. */
type Subject = { dealId?: string; leadId?: string };

export const crmOperations = (rest: RestClient) => ({
  crmBoard: () => rest.get<PipelineBoard>('/crm'),
  // Takes no id: the path names a single pipeline.
  crmUpdatePipeline: (input: UpdatePipeline) => rest.patch<Pipeline>('/crm/pipeline', input),
  crmDeals: (q?: string) => rest.get<Deal[]>('/crm/deals', ifSet({ q })),
  crmCreateDeal: (input: CreateDeal) => rest.post<Deal>('/crm/deals', input),
  crmUpdateDeal: (id: string, input: UpdateDeal) => rest.patch<Deal>(url`/crm/deals/${id}`, input),
  crmDeleteDeal: (id: string, seen?: object) => rest.delete<void>(url`/crm/deals/${id}`, seen),
  crmLeads: () => rest.get<Lead[]>('/crm/leads'),
  crmCreateLead: (input: CreateLead) => rest.post<Lead>('/crm/leads', input),
  crmUpdateLead: (id: string, input: UpdateLead) => rest.patch<Lead>(url`/crm/leads/${id}`, input),
  // Starts from a lead but answers with a deal, so the caller has to refresh its leads separately.
  crmConvertLead: (id: string, input: ConvertLead) => rest.post<Deal>(url`/crm/leads/${id}/convert`, input),
  crmAccounts: () => rest.get<CrmAccount[]>('/crm/accounts'),
  // Picks out the two ids, so other fields on the object never reach the query. `{ dealId: '7' }`
  // gives `?dealId=7`, and no argument gives no filter.
  crmActivities: ({ dealId, leadId }: Subject = {}) =>
    rest.get<CrmActivity[]>('/crm/activities', ifSet({ dealId, leadId })),
  crmCreateActivity: (input: CreateActivity) => rest.post<CrmActivity>('/crm/activities', input),
  crmUpdateActivity: (id: string, input: UpdateActivity) => rest.patch<CrmActivity>(url`/crm/activities/${id}`, input),
  crmNotes: ({ dealId, leadId }: Subject = {}) => rest.get<CrmNoteEntry[]>('/crm/notes', ifSet({ dealId, leadId })),
  crmCreateNote: (input: CreateCrmNote) => rest.post<CrmNoteEntry>('/crm/notes', input),
  crmPeople: () => rest.get<CrmPerson[]>('/crm/people'),
  crmForecast: (period: string) => rest.get<ForecastSummary>('/crm/forecasts', { period }),
  // The reply has the same type as that of `crmForecast`, so it can take the place of a forecast
  // already loaded.
  crmSetQuota: (input: SetQuota) => rest.put<ForecastSummary>('/crm/quotas', input),
  crmImport: (input: CrmImport) => rest.post<ImportResult>('/crm/import', input),
});
