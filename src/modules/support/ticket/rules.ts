import type { UpdateTicket } from '@/shared/requests';
import type { SupportTicket, TicketWithComments as Ticket } from '@/shared/support';

/** Who is given a new ticket begins with it; any other one goes on as it is. */
export const assignTo = ({ status }: Pick<SupportTicket, 'status'>, memberId: string): UpdateTicket => ({
  assigneeId: memberId,
  ...(status === 'new' && { status: 'open' }),
});

/** A reply that also asks how the help was. */
export function withSurvey(reply: string, link: string) {
  const written = reply.trim();
  return written
    ? `${written}\n\nHow did we do? ${link}`
    : `How did we do? Please rate your support experience: ${link}`;
}

/** Who has answered since a ticket was read: its requester should not get two answers. */
export function newAnswer(seen: Ticket, now: Ticket, me?: string) {
  const known = new Set(seen.comments.map(({ id }) => id));
  const answer = now.comments.find((one) => !one.isInternal && one.authorEmail !== me && !known.has(one.id));
  return answer && `${answer.authorName} has answered meanwhile.`;
}
