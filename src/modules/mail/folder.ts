import { apiClient } from '@/api/client';
import { byId, changeIn } from '@/shared/basics/lists';
import type { MailFolder, MailItem, MailList, MailSummary } from '@/shared/mail';

/** A folder's list after the person's own message was sent, or could not be. */
export function withOwn(messages: MailSummary[], folder: MailFolder, message: MailItem) {
  const home = message.deliveryStatus === 'failed' ? 'outbox' : 'sent';
  const others = messages.filter(({ id }) => id !== message.id);
  if (folder === 'outbox' && home === 'sent') return others;
  if (others.length < messages.length) return changeIn(messages, message.id, message);
  return folder === home ? [message, ...messages] : messages;
}

/** How many messages come first, so that the list stands at once however long it is. */
const FIRST = 40;

export const unreadIn = (messages: MailSummary[]) => messages.filter(({ read }) => !read).length;

/** Lays what has changed in a folder over its list. Messages of one moment keep their order. */
function withNews(known: MailSummary[], { messages, elsewhere = [] }: MailList): MailSummary[] {
  if (messages.length + elsewhere.length === 0) return known;
  const all = byId([...[...known].reverse(), ...messages]);
  for (const id of elsewhere) all.delete(id);
  return [...all.values()].sort((a, b) => Date.parse(a.sentAt) - Date.parse(b.sentAt)).reverse();
}

/** What is on the screen, and the mailbox's last change that it knows of. */
type Known = { folder: MailFolder; query: string; messages: MailSummary[]; change?: number };

/** Asks for what a folder's list lacks: for the newest messages, then for all, and from then on for what has changed. */
export async function askFolder({ folder, query, messages, change: since }: Known): Promise<MailList> {
  if (query) return apiClient.listMail(folder, query);
  if (messages.length === 0) return apiClient.listMail(folder, '', { limit: FIRST });
  if (since === undefined) return apiClient.listMail(folder);
  const news = await apiClient.listMail(folder, '', { since });
  if (!news.elsewhere) return news;
  const all = withNews(messages, news);
  // What was deleted for good on another device is named nowhere.
  return all.length === news.total ? { ...news, messages: all } : apiClient.listMail(folder);
}
