import type { UpdateTicket } from '@/shared/requests';
import type { SupportTicket } from '@/shared/support';

/** The change that gives a ticket to somebody. A new one is begun with that; any other keeps its status. */
export const assignTo = ({ status }: Pick<SupportTicket, 'status'>, memberId: string): UpdateTicket => ({
  assigneeId: memberId,
  ...(status === 'new' && { status: 'open' }),
});

/** A reply with a suggestion below what was typed. */
export const withSuggestion = (reply: string, suggested: string) =>
  [reply.trim(), suggested].filter(Boolean).join('\n\n');

/** A reply that also asks how the help was. */
export function withSurvey(reply: string, link: string) {
  const written = reply.trim();
  return written
    ? `${written}\n\nHow did we do? ${link}`
    : `How did we do? Please rate your support experience: ${link}`;
}
