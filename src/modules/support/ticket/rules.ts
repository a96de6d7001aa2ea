import type { UpdateTicket } from '@/shared/requests';
import type { SupportTicket } from '@/shared/support';

/** Who is given a new ticket begins with it; any other one goes on as it is. */
export const assignTo = ({ status }: Pick<SupportTicket, 'status'>, memberId: string): UpdateTicket => ({
  assigneeId: memberId,
  ...(status === 'new' && { status: 'open' }),
});

/** What is typed stays, and a suggestion stands below it. */
export const withSuggestion = (reply: string, suggested: string) =>
  [reply.trim(), suggested].filter(Boolean).join('\n\n');

/** A reply that also asks how the help was. */
export function withSurvey(reply: string, link: string) {
  const written = reply.trim();
  return written
    ? `${written}\n\nHow did we do? ${link}`
    : `How did we do? Please rate your support experience: ${link}`;
}
