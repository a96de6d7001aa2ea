import type { MailFlags, MailFolder, MailItem, MailQuery, MailReadReceipt, MailSummary, SessionUser } from '@/shared';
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
import {
  changeCopy,
  copies,
  findCopy,
  type Reader,
  removeCopy,
  type StoredMail,
  viewMail,
  WRITTEN_ON,
  writtenAt,
} from './copies';

const STARRED_IN = ['inbox', 'sent', 'drafts', 'outbox', 'archive'] as const;

/** Fields of a message that its folder does not show. */
const UNLISTED: Record<Exclude<keyof StoredMail, keyof MailSummary>, true> = {
  change: true,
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

const summaryOf = (message: StoredMail) =>
  Object.fromEntries(Object.entries(message).filter(([name]) => !Object.hasOwn(UNLISTED, name)));

/** Whoever has missed more changes gets the whole folder. */
const MOST_CHANGES = 200;

/** What has changed in a folder, or nothing if that is too much. */
function changesIn(org: Org, ownerId: string, folder: MailFolder, since: number) {
  const changed = copies(org).where({ ownerId }, { by: 'change', from: since + 1, limit: MOST_CHANGES });
  if (changed.length === MOST_CHANGES) return;
  return {
    messages: changed.filter((message) => message.folder === folder).map(summaryOf),
    elsewhere: changed.filter((message) => message.folder !== folder).map(({ id }) => id),
    change: changed.at(-1)?.change ?? since,
  };
}

/** The messages of a folder, of which there may be many thousands: all, only the newest, or only what has changed. */
export function listMail(org: Org, { id: ownerId }: SessionUser, { folder, q: words, limit, since }: MailQuery) {
  const newest = { by: 'sentAt', descending: true, words, without } as const;
  if (folder === 'starred') {
    const { items, total } = copies(org).written(
      { ownerId, starred: true },
      { ...newest, among: { folder: STARRED_IN } },
    );
    return new Written('{"messages":[', items, `],"total":${total}}`);
  }
  const count = (read: boolean) => copies(org).count({ ownerId, folder, read }, { words });
  const changes = since !== undefined && !words && changesIn(org, ownerId, folder, since);
  if (changes) return { ...changes, total: count(true) + count(false) };
  const [last] = copies(org).where({ ownerId }, { by: 'change', descending: true, limit: 1 });
  const { items, total } = copies(org).written({ ownerId, folder }, { ...newest, limit });
  // Each count searches for the words anew, and a list that is whole needs none.
  const unread = total === limit ? count(false) : undefined;
  const all = unread === undefined ? total : unread + count(true);
  const about = JSON.stringify({ total: all, unread, change: last?.change ?? 0 });
  return new Written('{"messages":[', items, `],${about.slice(1)}`);
}

export const getMail = (org: Org, user: SessionUser, id: string) => viewMail(findCopy(org, user, id));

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
    changeCopy(org, sent, { readReceipts, unreadBy });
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
  return viewMail(
    changeCopy(org, message, {
      ...(isUntold && { readReceiptTo: null }),
      read: read ?? message.read,
      starred: starred ?? message.starred,
      receipt: read ? undefined : message.receipt,
    }),
  );
}

export function moveMail(org: Org, user: SessionUser, id: string, folder: StoredMail['folder'], step: object) {
  const message = findCopy(org, user, id);
  checkSeen(writtenAt(message), step, WRITTEN_ON);
  return viewMail(changeCopy(org, message, { folder }));
}

export function purgeMail(org: Org, user: SessionUser, id: string, step: object) {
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
