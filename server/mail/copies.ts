import type { MailFolder, MailItem, SessionUser } from '@/shared';
import { cut } from '@/shared/basics/cut';
import { BETWEEN_WORDS, looksLikeHtml } from '@/shared/basics/html';
import { isSame } from '@/shared/basics/isSame';

import { withoutEntities } from '../core/markdown';
import type { Org } from '../core/store';
import { countHolders } from './uploads';

/** Somebody who gets a letter, and an address by which it finds them. */
export type Reader = readonly [ownerId: string, address: string];

/** Everybody's own copy of a message. "Starred" is no folder but a view. */
export type StoredMail = MailItem & {
  ownerId: string;
  folder: Exclude<MailFolder, 'starred'>;
  /** The sender waits to hear that this copy has been read: their own copy, and the address that this one came to. */
  receipt?: { sentId: string; address: string };
  /** On the sender's own copy: who has not read it, of those who were asked for a receipt. */
  unreadBy?: Reader[];
  /** The number of its last change, by which its owner's devices ask for what is new. */
  change?: number;
};

export const copies = (org: Org) => org.records<StoredMail>('mail');

/** Keeps a copy as it is now. */
const putCopy = (org: Org, message: StoredMail, texts?: string) =>
  copies(org).put({ ...message, change: org.nextNumber('mail change') }, texts);

/** Changes a copy. The same again, as after a lost answer, is no change that anybody has to hear of. */
export function changeCopy(org: Org, before: StoredMail, fields: Partial<StoredMail>): StoredMail {
  const isNews = ([name, value]: [string, unknown]) => !isSame(before[name as keyof StoredMail], value);
  return Object.entries(fields).some(isNews) ? putCopy(org, { ...before, ...fields }) : before;
}

export const findCopy = (org: Org, { id: ownerId }: SessionUser, id: string): StoredMail =>
  copies(org).need(id, 'This message no longer exists.', (message) => message.ownerId === ownerId);

/** The time by which the writer of a draft knows whether they have gone on with it on another device. */
export const writtenAt = ({ sentAt }: StoredMail) => ({ sentAt });
export const WRITTEN_ON = 'You have gone on with this draft elsewhere. Read it again first.';

/** A copy as its owner sees it. */
export const viewMail = ({ ownerId, folder, receipt, unreadBy, change, ...message }: StoredMail): MailItem =>
  folder === 'drafts' ? { ...message, isDraft: true } : message;

/** The texts by which a message is found: its subject, its people and its body. */
export function textsOf(message: Pick<MailItem, 'subject' | 'body' | 'from' | 'to' | 'cc' | 'bcc'>) {
  const { subject, body, from, to, cc = [], bcc = [] } = message;
  const people = [from, ...to, ...cc, ...bcc].flatMap(({ name, email }) => [name, email]);
  return [subject, ...people, plainText(body)].join(' ');
}

/** Keeps a new or rewritten copy. */
export function keepCopy(org: Org, message: StoredMail, texts = textsOf(message)): MailItem {
  countHolders(org, copies(org).find(message.id)?.attachments, message.attachments);
  return viewMail(putCopy(org, message, texts));
}

/** Deletes a copy for good, and its files with the last copy that holds them. */
export function removeCopy(org: Org, { id, attachments }: StoredMail) {
  countHolders(org, attachments);
  copies(org).remove(id);
}

/** Parts of a page that nobody sees. */
const UNSEEN = { begins: /<(script|style|title)\b.*/is, ends: /<\/(?:script|style|title)>/i };

/** Takes the comments out: those of newsletters are full of markup. */
const withoutComments = (page: string) => {
  const [before = '', ...parts] = page.split('<!--');
  return before + parts.map((part) => part.split('-->').slice(1).join('-->')).join('');
};

/** Gaps, and what newsletters put into them, so that nothing else shows after their first words. */
const GAPS = /\s[\u034f\s\u00ad\u200b\u200c\ufeff]*/g;

/** How much of a body is looked at. Each of its readers has a copy, and each copy is read for the search. */
const MOST = 200_000;

/** The text of a body, in one line. Others wrote it: no pattern may look for its end from every place anew (ReDoS). */
function plainText(whole: string) {
  const body = whole.slice(0, MOST);
  if (!looksLikeHtml(body)) return body.replace(GAPS, ' ').trim();
  const text = withoutComments(body)
    .split(UNSEEN.ends)
    .map((part) => part.replace(UNSEEN.begins, ''))
    .join('')
    .replace(BETWEEN_WORDS, ' ')
    .replace(/<[^<>]*>/g, '');
  return withoutEntities(text).replace(GAPS, ' ').trim();
}

/** How a message begins. */
export const snippetOf = (body: string) => cut(plainText(body), 140);
