import { looksLikeHtml, plainText, unescapeHtml } from '@/shared/basics/html';
import type { MailItem } from '@/shared/mail';
import type { SaveDraft } from '@/shared/requests';

import { bodyHasSignature } from '../signature';

const OWN = /^<div style="white-space:pre-wrap">([^<]*)<\/div>/;
const EMPTY = '<div><br></div>';
const QUOTED = `${EMPTY}${EMPTY}<div class="gmail_quote">`;

/** What stands in a stored draft: the text as it was typed, whether it was signed, and the message that it answers. */
export function readDraft(body: string) {
  const [own, text = ''] = body.match(OWN) ?? (body.startsWith(EMPTY) ? [EMPTY] : []);
  // Another mail app has written the draft.
  if (own === undefined) return { text: looksLikeHtml(body) ? plainText(body) : body, isSigned: true, quotedHtml: '' };
  const rest = body.slice(own.length);
  const quotation = rest.indexOf(QUOTED);
  const [signature, quotedHtml] = quotation < 0 ? [rest, ''] : [rest.slice(0, quotation), rest.slice(quotation)];
  return { text: unescapeHtml(text), isSigned: bodyHasSignature(signature), quotedHtml };
}

/** The request that stores a draft once more as it is. */
export const asStored = ({ to, cc, bcc, subject, body, attachments, readReceiptRequested }: MailItem): SaveDraft => ({
  to,
  cc,
  bcc,
  subject,
  body,
  attachmentIds: attachments.map(({ id }) => id),
  requestReadReceipt: readReceiptRequested,
});
