import type { MailFlags, MailFolder, MailItem, MailReadReceipt, MailSummary, SessionUser } from '@/shared';
import { DAY } from '@/shared/basics/durations';
import { escapeHtml } from '@/shared/basics/html';

import { fromNow, now } from '../core/clock';
import { onDue } from '../core/jobs';
import { checkSeen } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { Written } from '../core/written';
import { keepOutgoing } from '../outbox/outbox';
import { isOurs } from './addresses';
import { copies, findCopy, type Reader, removeCopy, type StoredMail, view, WRITTEN_ON, writtenAt } from './copies';

const STARRED_IN = ['inbox', 'sent', 'drafts', 'outbox', 'archive'] as const;

/** Fields of a message that its folder does not show. */
const UNLISTED: Record<Exclude<keyof StoredMail, keyof MailSummary>, true> = {
  ownerId: true,
  folder: true,
  receipt: true,
  unreadBy: true,
  body: true,
  attachments: true,
  isDraft: true,
  deliveryStatus: true,
  deliveryError: true,
  readReceiptRequested: true,
  readReceipts: true,
  readReceiptTo: true,
};
const without = Object.keys(UNLISTED) as (keyof typeof UNLISTED)[];

/** The messages of a folder. It is sent whole, and some hold many thousands. */
export function listMail(org: Org, { id: ownerId }: SessionUser, folder: MailFolder, words: string) {
  const newest = { by: 'sentAt', descending: true, words, without } as const;
  const { items, total } =
    folder === 'starred'
      ? copies(org).written({ ownerId, starred: true }, { ...newest, among: { folder: STARRED_IN } })
      : copies(org).written({ ownerId, folder }, newest);
  return new Written('{"messages":[', items, `],"total":${total}}`);
}

export const getMail = (org: Org, user: SessionUser, id: string) => view(findCopy(org, user, id));

/**
 * Tells the sender, who has asked for it, that a person has read a message. An address has, once all behind it have.
 * Gives whether there was somebody, and something, to tell.
 */
function confirmReading(org: Org, { ownerId, receipt, readReceiptTo, subject = '' }: StoredMail): boolean {
  if (!receipt || !readReceiptTo) return false;
  const { sentId, address } = receipt;
  const readAt = now().toISOString();
  const sent = copies(org).find(sentId);
  if (sent) {
    const { unreadBy: before = [[ownerId, address]] } = sent;
    const unreadBy = before.filter(([id]) => id !== ownerId);
    const isIn = (readers: Reader[], email: string) => readers.some(([, one]) => one === email);
    const isNews = ({ email, readAt }: MailReadReceipt) => !readAt && isIn(before, email) && !isIn(unreadBy, email);
    const readReceipts = sent.readReceipts.map((entry) => (isNews(entry) ? { ...entry, readAt } : entry));
    copies(org).put({ ...sent, readReceipts, unreadBy });
    return sent.readReceipts.some(isNews);
  }
  if (isOurs(org, readReceiptTo)) return false; // The sender has deleted the message.
  const body = `<p>${escapeHtml(address)} has read your message “${escapeHtml(subject)}”.</p>`;
  keepOutgoing(org, { from: address, to: [readReceiptTo], subject: `Read: ${subject}`, body });
  return true;
}

export function setMailFlags(org: Org, user: SessionUser, id: string, { read, starred }: MailFlags): MailItem {
  const message = findCopy(org, user, id);
  const isUntold = read && message.receipt && !confirmReading(org, message);
  return view(
    copies(org).put({
      ...message,
      ...(isUntold && { readReceiptTo: null }),
      read: read ?? message.read,
      starred: starred ?? message.starred,
      receipt: read ? undefined : message.receipt,
    }),
  );
}

export function moveMail(org: Org, user: SessionUser, id: string, folder: StoredMail['folder'], step?: object) {
  const message = findCopy(org, user, id);
  checkSeen(writtenAt(message), step, WRITTEN_ON);
  return view(copies(org).put({ ...message, folder }));
}

export function purgeMail(org: Org, user: SessionUser, id: string, step?: object) {
  const message = findCopy(org, user, id);
  if (message.folder !== 'trash') refuse(409, "This message is not in the trash, so it can't be deleted for good.");
  const { subject, snippet } = message;
  checkSeen({ subject, snippet }, step, WRITTEN_ON);
  removeCopy(org, message);
}

const CLEAR = 'clear a mailbox that nobody opens any more';
const MONTH = 30 * DAY;
const AT_ONCE = 100;

/** Clears the mailbox of somebody who leaves after a month, in case that was a mistake. Nobody else ever reads it. */
export const leaveMailbox = (org: Org, ownerId: string) => org.schedule(CLEAR, fromNow(MONTH), { ownerId });

// A mailbox can be large, so it is cleared in steps.
onDue<{ ownerId: string }>(CLEAR, (org, { ownerId }) => {
  const some = copies(org).where({ ownerId }, { limit: AT_ONCE });
  for (const message of some) removeCopy(org, message);
  if (some.length === AT_ONCE) org.schedule(CLEAR, now(), { ownerId });
});
