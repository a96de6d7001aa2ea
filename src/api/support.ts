import type {
  AddComment,
  ApplyMacro,
  CreateAutomation,
  CreateKbArticle,
  CreateMacro,
  CreateTicket,
  KbCriteria,
  TicketCriteria,
  UpdateAutomation,
  UpdateKbArticle,
  UpdateMacro,
  UpdateTicket,
} from '@/shared/requests';
import type {
  ArticleList,
  KbArticle,
  SupportAutomation,
  SupportMacro,
  SupportReport,
  SupportTicket,
  TicketComment,
  TicketList,
  TicketWithComments,
} from '@/shared/support';

import { ifSet, type RestClient, url } from './rest';

export const supportOperations = (rest: RestClient) => ({
  listSupportTickets: (criteria: TicketCriteria = {}) => {
    const { q, status, statuses, priority, assigneeId, queue, requesterEmail, tag, order, limit, offset } = criteria;
    const query = ifSet({
      q,
      status,
      statuses,
      priority,
      assigneeId,
      queue,
      requesterEmail,
      tag,
      order,
      limit,
      offset,
    });
    return rest.get<TicketList>('/support/tickets', query);
  },
  getSupportTicket: (id: string) => rest.get<TicketWithComments>(url`/support/tickets/${id}`),
  createSupportTicket: (input: CreateTicket) => rest.post<SupportTicket>('/support/tickets', input),
  updateSupportTicket: (id: string, input: UpdateTicket) =>
    rest.patch<SupportTicket>(url`/support/tickets/${id}`, input),
  deleteSupportTicket: (id: string, seen?: object) => rest.delete<void>(url`/support/tickets/${id}`, seen),
  addSupportComment: (ticketId: string, input: AddComment) =>
    rest.post<TicketComment>(url`/support/tickets/${ticketId}/comments`, input),
  listSupportKb: ({ q, published, category, limit, offset }: KbCriteria = {}) =>
    rest.get<ArticleList>('/support/kb', {
      ...ifSet({ q }),
      published,
      ...ifSet({ category, limit, offset }),
    }),
  getSupportKb: (id: string) => rest.get<KbArticle>(url`/support/kb/${id}`),
  createSupportKb: (input: CreateKbArticle) => rest.post<KbArticle>('/support/kb', input),
  updateSupportKb: (id: string, input: UpdateKbArticle) => rest.patch<KbArticle>(url`/support/kb/${id}`, input),
  deleteSupportKb: (id: string, seen?: object) => rest.delete<void>(url`/support/kb/${id}`, seen),
  listSupportMacros: () => rest.get<SupportMacro[]>('/support/macros'),
  createSupportMacro: (input: CreateMacro) => rest.post<SupportMacro>('/support/macros', input),
  updateSupportMacro: (id: string, input: UpdateMacro) => rest.patch<SupportMacro>(url`/support/macros/${id}`, input),
  deleteSupportMacro: (id: string, seen?: object) => rest.delete<void>(url`/support/macros/${id}`, seen),
  applySupportMacro: (ticketId: string, input: ApplyMacro) =>
    rest.post<void>(url`/support/tickets/${ticketId}/macros/apply`, input),
  listSupportAutomations: () => rest.get<SupportAutomation[]>('/support/automations'),
  createSupportAutomation: (input: CreateAutomation) => rest.post<SupportAutomation>('/support/automations', input),
  updateSupportAutomation: (id: string, input: UpdateAutomation) =>
    rest.patch<SupportAutomation>(url`/support/automations/${id}`, input),
  deleteSupportAutomation: (id: string, seen?: object) => rest.delete<void>(url`/support/automations/${id}`, seen),
  /** Tells the others that this person looks at the ticket, and gives who else does. */
  supportTicketViewing: (ticketId: string) =>
    rest.look<{ viewers: { name: string }[] }>(url`/support/tickets/${ticketId}/viewing`),
  /** The survey's path on the web origin. */
  supportCsatLink: (ticketId: string) => rest.post<{ urlPath: string }>(url`/support/tickets/${ticketId}/csat-link`),
  supportAiAssist: (ticketId: string) => rest.get<{ suggestedReply: string }>(url`/support/tickets/${ticketId}/ai`),
  supportReport: () => rest.get<SupportReport>('/support/reports/summary'),
});
