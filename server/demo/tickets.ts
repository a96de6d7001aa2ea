import { createAutomationSchema, createKbArticleSchema, createMacroSchema, createTicketSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { createArticle } from '../support/articles';
import { addComment } from '../support/comments';
import { createMacro } from '../support/macros';
import { answerSurvey, createSurvey } from '../support/surveys';
import { createTicket, updateTicket } from '../support/tickets';
import { createRule } from '../support/triage';
import { hoursAgo } from './ago';
import { ARTICLES, MACROS, RULES } from './knowledge';
import { personAt } from './people';
import { QUESTIONS, type Step } from './questions';

/** The help desk as its people have left it: what they know, and whom they have helped. */
export function fillHelpDesk(store: Store, org: Org) {
  function take(ticketId: string, { by, reply, note, change, survey }: Step) {
    if (reply) addComment(org, personAt(org, by), ticketId, { body: reply, isInternal: false });
    if (note) addComment(org, personAt(org, by), ticketId, { body: note, isInternal: true });
    const { assignee, ...changes } = change ?? {};
    if (change)
      updateTicket(org, ticketId, { ...changes, ...(assignee && { assigneeId: personAt(org, assignee).id }) });
    const token = survey && createSurvey(org, ticketId).urlPath.split('/').pop();
    if (token) answerSurvey(store, { token, ...survey });
  }

  for (const rule of RULES) createRule(org, accept(createAutomationSchema, rule));
  for (const { hoursAgo: begun, steps = [], ...about } of QUESTIONS) {
    const then = (hours: number) => hoursAgo(begun - hours);
    const { id } = at(then(0), () => createTicket(org, accept(createTicketSchema, about)));
    for (const step of steps) at(then(step.after), () => take(id, step));
  }
  for (const macro of MACROS) createMacro(org, accept(createMacroSchema, macro));
  for (const article of ARTICLES) createArticle(org, accept(createKbArticleSchema, article));
}
