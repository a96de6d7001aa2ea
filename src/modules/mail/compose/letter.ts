import { preWrapped } from '@/shared/basics/html';
import type { MailItem } from '@/shared/mail';
import type { ComposeMail, SaveDraft } from '@/shared/requests';

import { findStray, formatRecipientList, parseAddressList } from '../recipients';
import type { MailComposeParams } from '../routes';
import { htmlToPlainSignature, insertSignatureIntoBody, stripTrailingPlainSignature } from '../signature';
import { readDraft } from './stored';

export type ComposeAttachment = {
  /** The server's id, or one of this device until the file is there. */
  id: string;
  filename: string;
  size: number;
  contentType: string;
  uploading: boolean;
  /** Why the upload has failed. */
  error?: string;
};

/** What a person has written so far. Recipients are texts. */
export type Letter = {
  mode: MailComposeParams['mode'];
  to: string;
  cc: string;
  bcc: string;
  ccOpen: boolean;
  bccOpen: boolean;
  subject: string;
  text: string;
  attachments: ComposeAttachment[];
  wantsReceipt: boolean;
  signatureHtml: string;
  signatureOn: boolean;
  /** The quoted message. It follows the answer unseen. */
  quotedHtml: string;
  inReplyTo?: string;
};

/** Everybody who is to get it. */
export const recipientsOf = ({ to, cc, bcc, ccOpen, bccOpen }: Letter) =>
  parseAddressList([to, ccOpen && cc, bccOpen && bcc].filter(Boolean).join(', '));

const LONGEST_SUBJECT = 255;

/** Why a subject can't go out as it is. */
export const faultOf = ({ subject }: Pick<Letter, 'subject'>) =>
  subject.length > LONGEST_SUBJECT ? `Use at most ${LONGEST_SUBJECT} characters for the subject.` : null;

function draftedLetter(draft: MailItem): Letter {
  const { to, cc = [], bcc = [], subject = '', body, attachments, readReceiptRequested } = draft;
  const { text, quotedHtml } = readDraft(body);
  const [copied, hidden] = [formatRecipientList(cc), formatRecipientList(bcc)];
  return {
    ...newLetter({ mode: quotedHtml ? 'reply' : 'new', subject, cc: copied, bcc: hidden, body: quotedHtml }),
    to: formatRecipientList(to),
    text,
    attachments: attachments.map((file) => ({ ...file, uploading: false })),
    wantsReceipt: readReceiptRequested,
  };
}

export const newLetter = (params: MailComposeParams): Letter => {
  if (params.draft) return draftedLetter(params.draft);
  const { mode, to = '', cc = '', bcc = '', subject = '', body = '', inReplyTo } = params;
  return {
    mode,
    to,
    cc,
    bcc,
    ccOpen: cc !== '',
    bccOpen: bcc !== '',
    subject: subject.slice(0, LONGEST_SUBJECT), // The "Re:" of an answer can make the subject too long.
    text: '',
    attachments: [],
    wantsReceipt: false,
    signatureHtml: '',
    signatureOn: false,
    quotedHtml: mode === 'new' ? '' : body,
    inReplyTo,
  };
};

/** What a person has written, without their signature and the files that could not be attached. */
const writtenIn = ({ to, cc, bcc, subject, text, signatureHtml, attachments }: Letter) => {
  const texts = [to, cc, bcc, subject, stripTrailingPlainSignature(text, signatureHtml)];
  return JSON.stringify([texts.map((one) => one.trim()), attachments.filter(({ error }) => !error)]);
};

/** Whether nothing has been written since a letter was opened, or all of it was deleted again. */
export const isAsOpened = (letter: Letter, opened: Letter) => writtenIn(letter) === writtenIn(opened);

/** The text as it was typed, then the signature if it still stands there, then the message that is answered. */
function composeBodyHtml({ mode, text, signatureHtml, signatureOn, quotedHtml }: Letter) {
  const own = stripTrailingPlainSignature(text, signatureHtml);
  const isSigned = signatureOn && (own !== text || !htmlToPlainSignature(signatureHtml));
  const isEmptyReply = mode !== 'new' && !text.trim();
  const written = isEmptyReply ? '<div><br></div>' : preWrapped(own);
  return insertSignatureIntoBody(written, signatureHtml, isSigned) + quotedHtml;
}

const isUploaded = ({ uploading, error }: ComposeAttachment) => !uploading && !error;

/** The letter as a draft. Recipients in closed rows and files that have not arrived stay out. */
export const toDraft = (letter: Letter): SaveDraft => ({
  to: parseAddressList(letter.to),
  cc: letter.ccOpen ? parseAddressList(letter.cc) : [],
  bcc: letter.bccOpen ? parseAddressList(letter.bcc) : [],
  subject: letter.subject.slice(0, LONGEST_SUBJECT),
  body: composeBodyHtml(letter),
  attachmentIds: letter.attachments.filter(isUploaded).map(({ id }) => id),
  inReplyTo: letter.inReplyTo,
  requestReadReceipt: letter.wantsReceipt,
});

const someOf = <Item>(list: Item[] = []) => (list.length > 0 ? list : undefined);

/** The letter as it is sent. Files must have arrived by then. */
export function toComposeInput(letter: Letter): ComposeMail {
  const { to = [], cc, bcc, requestReadReceipt, ...rest } = toDraft(letter);
  if (to.length === 0) throw new Error('Add at least one recipient.');
  const stray = [letter.to, letter.ccOpen && letter.cc, letter.bccOpen && letter.bcc]
    .map((typed) => typed && findStray(typed))
    .find(Boolean);
  const fault = stray ? `“${stray}” is not an email address` : faultOf(letter);
  if (fault) throw new Error(fault);
  return { ...rest, to, cc: someOf(cc), bcc: someOf(bcc), requestReadReceipt: requestReadReceipt || undefined };
}
