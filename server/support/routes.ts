import {
  addCommentSchema,
  applyMacroSchema,
  createAutomationSchema,
  createKbArticleSchema,
  createMacroSchema,
  createTicketSchema,
  kbQuerySchema,
  ticketQuerySchema,
  updateAutomationSchema,
  updateKbArticleSchema,
  updateMacroSchema,
  updateTicketSchema,
} from '@/shared';

import type { MemberDoors } from '../core/doors';
import { ADDS, ONLY_LOOKS } from '../core/unseen';
import { createArticle, deleteArticle, getArticle, listArticles, updateArticle } from './articles';
import { suggestReply } from './assist';
import { addComment, deleteTicket, openTicket } from './comments';
import { applyMacro, createMacro, deleteMacro, listMacros, updateMacro } from './macros';
import { listTickets } from './queues';
import { report } from './report';
import { createSurvey } from './surveys';
import { createTicket, updateTicket } from './tickets';
import { createRule, deleteRule, listRules, updateRule } from './triage';
import { lookAt } from './viewers';

/** The list of a person's tickets. It is open to everybody, since mail, contacts and chat show it. */
export function ticketListRoutes(on: MemberDoors) {
  on.get('/support/tickets', ticketQuerySchema, ({ org, user, query }) => listTickets(org, user, query));
}

export function supportRoutes(on: MemberDoors) {
  on.post('/support/tickets', createTicketSchema, ({ org, body }) => createTicket(org, body));
  on.get('/support/tickets/:id', ({ org, user, params }) => openTicket(org, user, params.id));
  on.patch('/support/tickets/:id', updateTicketSchema, ({ org, params, body }) => updateTicket(org, params.id, body));
  on.delete('/support/tickets/:id', ({ org, params, step }) => deleteTicket(org, params.id, step));
  on.post('/support/tickets/:id/comments', addCommentSchema, ({ org, user, params, step }) =>
    addComment(org, user, params.id, step),
  );
  on.post('/support/tickets/:id/macros/apply', applyMacroSchema, ({ org, user, params, step }) =>
    applyMacro(org, user, params.id, step),
  );
  on.unseen(ONLY_LOOKS).post('/support/tickets/:id/viewing', ({ org, user, params }) => lookAt(org, user, params.id));
  on.unseen(ADDS).post('/support/tickets/:id/csat-link', ({ org, params }) => createSurvey(org, params.id));
  on.get('/support/tickets/:id/ai', ({ org, user, params }) => suggestReply(org, user, params.id));

  on.get('/support/kb', kbQuerySchema, ({ org, query }) => listArticles(org, query));
  on.post('/support/kb', createKbArticleSchema, ({ org, body }) => createArticle(org, body));
  on.get('/support/kb/:id', ({ org, params }) => getArticle(org, params.id));
  on.patch('/support/kb/:id', updateKbArticleSchema, ({ org, params, body }) => updateArticle(org, params.id, body));
  on.delete('/support/kb/:id', ({ org, params, step }) => deleteArticle(org, params.id, step));

  on.get('/support/macros', ({ org }) => listMacros(org));
  on.post('/support/macros', createMacroSchema, ({ org, body }) => createMacro(org, body));
  on.patch('/support/macros/:id', updateMacroSchema, ({ org, params, body }) => updateMacro(org, params.id, body));
  on.delete('/support/macros/:id', ({ org, params, step }) => deleteMacro(org, params.id, step));

  on.get('/support/automations', ({ org }) => listRules(org));
  on.post('/support/automations', createAutomationSchema, ({ org, body }) => createRule(org, body));
  on.patch('/support/automations/:id', updateAutomationSchema, ({ org, params, body }) =>
    updateRule(org, params.id, body),
  );
  on.delete('/support/automations/:id', ({ org, params, step }) => deleteRule(org, params.id, step));

  on.get('/support/reports/summary', ({ org }) => report(org));
}
