import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { submitCsatSchema } from '@/shared';

import { isSwitchedOff } from '../core/access';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { keepComment } from './comments';
import { findTicket, updateTicket } from './tickets';

type Survey = { id: string; ticketId: string; score?: number };

const surveys = (org: Org) => org.records<Survey>('survey');

/**
 * Asks a requester how they were helped. Each ticket has one survey: agents see its links, and could answer as many as
 * they make.
 */
export function createSurvey(org: Org, id: string) {
  const ticketId = findTicket(org, id).id;
  const survey = surveys(org).where({ ticketId })[0] ?? surveys(org).put({ id: randomUUID(), ticketId });
  const token = newToken();
  org.publish('survey', digest(token), survey.id);
  return { urlPath: `/survey/${token}` };
}

const gone = () => refuse(404, 'This survey is closed.');

export function findSurvey(store: Store, token: string) {
  const { org, id } = store.published('survey', digest(token)) ?? gone();
  const survey = (!isSwitchedOff(org, 'support') && surveys(org).find(id)) || gone();
  return { org, survey, ticket: findTicket(org, survey.ticketId) };
}

/** Takes a score, once. The team reads it on the ticket, too, with what the requester adds. */
export function answerSurvey(store: Store, { token, score, comment }: output<typeof submitCsatSchema>) {
  const { org, survey, ticket } = findSurvey(store, token);
  if (survey.score) return;
  surveys(org).put({ ...survey, score });
  const { name, email } = ticket.requester;
  const rating = `Rated our help ${score} out of 5.`;
  keepComment(org, ticket.id, {
    authorName: name ?? email,
    authorEmail: email,
    body: [rating, comment].filter(Boolean).join('\n\n'),
    isInternal: true,
  });
  updateTicket(org, ticket.id, {});
}

export const scores = (org: Org): number[] =>
  surveys(org)
    .all()
    .flatMap(({ score }) => score ?? []);
