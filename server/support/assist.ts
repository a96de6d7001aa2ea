import { firstName, memberName, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { listArticles } from './articles';
import { findTicket, viewTicket } from './tickets';

/** How much of an article a reply takes. Half an article could end before what matters. */
const MOST = 45_000;

/** Drafts a reply from the published article that fits a ticket best. */
export function suggestReply(org: Org, user: SessionUser, ticketId: string) {
  const { subject, requester } = viewTicket(org, findTicket(org, ticketId));
  const [best] = listArticles(org, { about: subject, published: true, limit: 1 }).articles;
  const article = best && best.body.length <= MOST ? best : undefined;
  const paragraphs = [
    `Hello ${firstName(requester)},`,
    `thank you for writing to us about “${subject}”.`,
    article
      ? article.body || article.title
      : 'I am looking into it and will write to you again as soon as I know more.',
    ...(article ? ['Does this help? If not, just answer this mail.'] : []),
    `Kind regards\n${memberName(user)}`,
  ];
  return { suggestedReply: paragraphs.join('\n\n') };
}
