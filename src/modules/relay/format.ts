import { copyName, htmlToText } from '@/shared/messageText';
import {
  RELAY_LOG_ROWS,
  type RelayDomain,
  type RelayKey,
  type RelayMade,
  type RelayMessage,
  type RelaySettings,
  type RelaySmtpCredential,
  type RelayTemplate,
  type RelayTier,
} from '@/shared/relay';
import type { SendAllowance } from '@/shared/sending';

const SHOWN = ['accepted', 'bounced', 'suppressed'];

/** Whether a log is longer than what is shown of it. */
export const isCut = (messages: RelayMessage[]) => messages.length >= RELAY_LOG_ROWS;

/** How the messages of a log have fared, or the latest of them. */
export function countStatuses(messages: RelayMessage[]): string {
  const count = (status: string) => messages.filter((message) => message.status.toLowerCase() === status).length;
  const counts = SHOWN.map((status) => `${count(status)} ${status}`).join(' · ');
  return isCut(messages) ? `Of the latest ${messages.length}: ${counts}` : counts;
}

export const subjectOf = ({ subject }: RelayMessage) => subject || 'No subject';

export const recipientOf = ({ recipient, sandbox }: RelayMessage) => `${recipient}${sandbox ? ' · sandbox' : ''}`;

export const allowanceLine = ({ usedEmails, includedEmails, tierKey }: SendAllowance) =>
  `${usedEmails} of ${includedEmails} · ${tierKey}`;

export const tierLine = ({ tierKey, includedEmails, monthlyUsdCents }: RelayTier) =>
  `${tierKey} · ${includedEmails.toLocaleString()} sends · $${Math.round(monthlyUsdCents / 100)}`;

export const dedicatedIpLine = ({ dedicated_ip_status: status, warmup_day }: RelaySettings) =>
  `Dedicated IP · ${status}${status === 'warming' ? ` · day ${warmup_day}` : ''}`;

export const domainState = ({ verifiedAt, verifyNote }: RelayDomain) =>
  verifiedAt ? `Verified · ${verifyNote || 'dns'}` : 'Not verified';

export const keyName = ({ label, prefix }: RelayKey) => label || prefix;

const STANDINGS = {
  here: '',
  left: ', who has left',
  disabled: ', whose account is disabled',
  barred: ', who may not write to people outside',
};

/** Who has made something, where that is known. They may still have the secret of a key that was not revoked. */
export const makerOf = ({ madeBy }: RelayMade) => madeBy && `made by ${madeBy.name}${STANDINGS[madeBy.standing]}`;

const makerNote = (made: RelayMade) => (made.madeBy ? ` · ${makerOf(made)}` : '');

export const keyState = (key: RelayKey) =>
  `${key.prefix} · ${key.scopes.join(', ')}${key.revokedAt ? ' · revoked' : ''}${makerNote(key)}`;

export const smtpState = (credential: RelaySmtpCredential) =>
  `${credential.revokedAt ? 'Revoked' : 'Active'}${makerNote(credential)}`;

const NAME_MAX = 120;
const SENDER = 'receipts';

export type TemplateForm = Pick<RelayTemplate, 'name' | 'subject' | 'html' | 'fromLocal' | 'tracking'>;

const NEW_TEMPLATE: TemplateForm = {
  name: '',
  subject: 'Your receipt',
  html: '<p>Hello {{name}},</p>',
  fromLocal: SENDER,
  tracking: false,
};

/** The form of the editor: for a template, for a copy of it, or for something new. */
export function templateForm(template: RelayTemplate | null, isCopy: boolean): TemplateForm {
  if (!template) return NEW_TEMPLATE;
  const { name, subject, html, fromLocal, tracking } = template;
  return {
    name: isCopy ? copyName(name, NAME_MAX) : name,
    subject,
    html,
    fromLocal: fromLocal || SENDER,
    tracking: tracking && !isCopy,
  };
}

/** The sender's name before the domain. People know marketing mail by one of them, which is not allowed here. */
export function senderOf({ fromLocal }: TemplateForm): string {
  const sender = fromLocal.trim();
  if (sender.toLowerCase() === 'news') throw new Error('The local part news is reserved for Campaigns.');
  return sender || SENDER;
}

/** The request for a template. Its plain text is what the message says. */
export const requestOf = (form: TemplateForm) => ({
  name: form.name.trim(),
  subject: form.subject.trim(),
  html: form.html,
  text: htmlToText(form.html),
  tracking: form.tracking,
  fromLocal: senderOf(form),
});
