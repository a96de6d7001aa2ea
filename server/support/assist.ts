import { firstName, memberName, type SessionUser, suggestArticle } from '@/shared';

import type { Org } from '../core/store';
import { listArticles } from './articles';
import { findTicket, viewTicket } from './tickets';

/** Nobody reads a longer answer. */
const MOST = 2000;

/** Drafts a reply from the published article that fits a ticket best. */
export function suggestReply(org: Org, user: SessionUser, ticketId: string) {
  const { subject, requester } = viewTicket(org, findTicket(org, ticketId));
  const { articles } = listArticles(org, { q: subject, published: true });
  const article = suggestArticle(subject, articles);
  const paragraphs = [
    `Hello ${firstName(requester)},`,
    `thank you for writing to us about “${subject}”.`,
    article
      ? `${article.body || article.title}`.slice(0, MOST)
      : 'I am looking into it and will write to you again as soon as I know more.',
    ...(article ? ['Does this help? If not, just answer this mail.'] : []),
    `Kind regards\n${memberName(user)}`,
  ];
  return { suggestedReply: paragraphs.join('\n\n') };
}
