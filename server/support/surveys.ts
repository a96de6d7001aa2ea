import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { submitCsatSchema } from '@/shared';
import { byId } from '@/shared/basics/lists';

import { isSwitchedOff } from '../core/access';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { keepComment } from './comments';
import { findTicket, updateTicket } from './tickets';

type Survey = { id: string; ticketId: string; score?: number; comment?: string };

const surveys = (org: Org) => org.records<Survey>('survey');

/**
 * Asks a requester how they were helped. Each ticket has one survey, since agents see its links and could answer any
 * number of them.
 */
export function createSurvey(org: Org, id: string) {
  const ticketId = findTicket(org, id).id;
  const survey = surveys(org).where({ ticketId })[0] ?? surveys(org).put({ id: randomUUID(), ticketId });
  if (survey.score) refuse(409, `This ticket has been rated already: ${survey.score} out of 5.`);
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

/** Takes the answer to a survey, once. The team reads it on the ticket, too. */
export function answerSurvey(store: Store, { token, score, comment }: output<typeof submitCsatSchema>) {
  const { org, survey, ticket } = findSurvey(store, token);
  const answer = { score, comment: comment || undefined };
  if (survey.score) {
    const isAgain = survey.score === score && survey.comment === answer.comment; // The same answer again is a double tap.
    return isAgain
      ? undefined
      : refuse(409, 'Our help has been rated already, so this answer was not kept. Write to us to add something.');
  }
  surveys(org).put({ ...survey, ...answer });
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

/** What the requesters of these tickets have answered. */
export const scores = (org: Org, tickets: { id: string }[]): number[] => {
  const known = byId(tickets);
  return surveys(org)
    .all()
    .flatMap(({ ticketId, score }) => (known.has(ticketId) && score) || []);
};
