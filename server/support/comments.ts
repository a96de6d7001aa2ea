import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type addCommentSchema,
  answersOfOthers,
  memberName,
  notesOfOthers,
  type SessionUser,
  type TicketComment,
  type TicketWithComments,
} from '@/shared';
import { cut } from '@/shared/basics/cut';

import { now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { html } from '../core/page';
import { Refusal, refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { checkReaders, isNobody, isOurs } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { findTicket, removeTicket, updateTicket, viewTicket } from './tickets';

const comments = (org: Org) => org.records<TicketComment & { ticketId: string }>('ticket-comment');

/** A ticket with all that was said about it. */
function getTicket(org: Org, id: string): TicketWithComments {
  const ticket = viewTicket(org, findTicket(org, id));
  return { ...ticket, comments: comments(org).where({ ticketId: id }) };
}

/** A ticket for somebody who may answer it, with the reason why nobody would read that, if there is one. */
export function openTicket(org: Org, user: SessionUser, id: string): TicketWithComments {
  const ticket = getTicket(org, id);
  try {
    checkReply(org, user, id);
    return ticket;
  } catch (failure) {
    if (failure instanceof Refusal) return { ...ticket, replyFault: failure.message };
    throw failure;
  }
}

export function deleteTicket(org: Org, id: string, step: object) {
  const { status, updatedAt } = findTicket(org, id);
  checkSeen({ status }, step);
  checkSeen({ updatedAt }, step, 'Somebody has worked on this ticket meanwhile. Read it again, then delete it.');
  removeTicket(org, id);
  comments(org).removeWhere({ ticketId: id });
}

export const keepComment = (org: Org, ticketId: string, comment: Omit<TicketComment, 'id' | 'createdAt'>) =>
  comments(org).put({ ...comment, id: randomUUID(), ticketId, createdAt: now().toISOString() });

/** A typed text as people see it in their mail. Its addresses can be followed, such as that of a survey. */
const asMail = (text: string) =>
  html`<div style="white-space:pre-wrap">${text
    .split(/(https?:\/\/[^\s<>"]*[^\s<>".,;:!?)])/)
    .map((part, index) => (index % 2 ? html`<a href="${part}">${part}</a>` : part))}</div>`.text;

/** Refuses a reply that this person may not send, or that its requester could not read. */
function checkReply(org: Org, user: SessionUser, ticketId: string) {
  const { requester, hasLeft } = findTicket(org, ticketId);
  const { email } = requester;
  checkReaders(org, user, [email]);
  const [colleague] = users(org).where({ email: email.toLowerCase() });
  // Somebody else may have the address now, and has not asked.
  if (hasLeft || isNobody(org, email, user.email))
    refuse(
      400,
      isOurs(org, email) ? `There is no mailbox ${email}.` : `${email} cannot be reached, so nothing goes out.`,
    );
  if (colleague?.status === 'disabled')
    refuse(400, `${memberName(colleague)} is disabled and reads no mail, so nothing goes out.`);
}

/** Sends a reply to the requester's mail, where an answer reaches whoever wrote it. */
function mailReply(org: Org, user: SessionUser, ticketId: string, body: string) {
  const { email, fullName } = user;
  checkReply(org, user, ticketId);
  const { key, subject, requester } = findTicket(org, ticketId);
  const letter = { to: [requester], subject: cut(`Re: [${key}] ${subject}`, 255), body: asMail(body) };
  deliverMail(org, { email, name: fullName }, letter);
}

/** Refuses a reply to somebody who has not seen a colleague's: the requester should not get two answers. */
export function checkAnswers(org: Org, user: SessionUser, ticketId: string, step: object) {
  const ticket = getTicket(org, ticketId);
  const answers = answersOfOthers(ticket, user.email);
  const notes = notesOfOthers(ticket, user.email);
  checkSeen({ answers: answers.length }, step, `${answers.at(-1)?.authorName} has answered meanwhile.`);
  checkSeen({ notes: notes.length }, step, `${notes.at(-1)?.authorName} has left a note meanwhile. Read it first.`);
}

/** Answers a ticket or, with a note, tells the team something about it. */
export function addComment(org: Org, user: SessionUser, ticketId: string, input: output<typeof addCommentSchema>) {
  const { body, isInternal } = input;
  checkAnswers(org, user, ticketId, input);
  const { status, firstResponseAt } = findTicket(org, ticketId);
  if (!isInternal) mailReply(org, user, ticketId, body);
  const comment = keepComment(org, ticketId, { ...input, authorName: memberName(user), authorEmail: user.email });
  const answered = {
    status: status === 'new' ? 'open' : status,
    firstResponseAt: firstResponseAt ?? comment.createdAt,
  } as const;
  updateTicket(org, ticketId, isInternal ? {} : answered);
  return comment;
}
