/*
 * Takes one message through a fixed row of checks, then delivers it within the organisation or
 * keeps it for the outbox. Refusals about the recipient are logged and returned, while the others
 * are thrown without a log entry. A message for later is stored as a job, which calls sendRelay
 * again under the same id, so the checks run anew with the settings, blocks and allowance of that
 * moment.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { htmlToText, relayPromotionHit, type sendRelaySchema } from '@/shared';
import { HOUR } from '@/shared/basics/durations';

import { organizationOf } from '../admin/organization';
import { isSwitchedOff } from '../core/access';
import { fromNow, now } from '../core/clock';
import { onDue } from '../core/jobs';
import { Refusal, refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { isNobody, isOurs } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { keepUpload } from '../mail/uploads';
import { keepOutgoing } from '../outbox/outbox';
import { allowanceOf, countEmails } from '../sending/allowance';
import { isEmptyMessage } from '../sending/emptyMessage';
import { reasonAgainst, suppress } from '../sending/suppressions';
import { sendingDomain } from './domains';
import { bodyOf, compose, type Letter } from './letters';
import { logMessage } from './log';
import { countCheck, settingsOf } from './settings';

type Asked = output<typeof sendRelaySchema>;
type Answer = { id: string; status: string } | Refusal;

const LATER = 'send a relay message';

function checkWords({ subject, html, text }: Letter) {
  const words = relayPromotionHit(subject, `${htmlToText(html)}\n${text}`);
  if (words) refuse(422, `“${words}” reads like a promotion. Marketing mail belongs in Campaigns.`);
}

function checkAllowance(org: Org) {
  const { usedEmails, includedEmails } = allowanceOf(org, 'relay');
  // With 3000 included, a message passes at 2999 used and is refused at 3000, unless overage is
  // on.
  if (usedEmails >= includedEmails && !settingsOf(org).overage_enabled)
    refuse(409, `The ${includedEmails} emails of this month are used up. Switch on overage in Settings to send more.`);
}

/** Whether a check of the address finds nobody. Each check counts, whatever it finds. */
function isFoundOut(org: Org, to: string, sender: string) {
  // Without validation no check is counted, and a missing recipient is found later, as a bounce.
  if (!settingsOf(org).validation_enabled) return false;
  countCheck(org);
  return isNobody(org, to, sender);
}

function handOut(org: Org, { to, attachments = [] }: Asked, email: string, subject: string, body: string) {
  const { name } = organizationOf(org);
  if (!isOurs(org, to)) return keepOutgoing(org, { from: `${name} <${email}>`, to: [to], subject, body });
  const attachmentIds = attachments.map(({ filename, contentType, contentBase64 }) => {
    const content = Buffer.from(contentBase64, 'base64');
    // The size is that of the decoded bytes: the 8 characters aGVsbG8= give 5.
    const file = { id: org.files.put(content), filename, contentType, size: content.length };
    keepUpload(org, email, file);
    return file.id;
  });
  const letter = { to: [{ email: to }], subject, body, attachmentIds };
  deliverMail(org, { email, name }, letter);
}

/**
 * Sends a message for a program, or refuses it with the reason. What is refused because of its recipient stands in the
 * log all the same.
 */
export function sendRelay(org: Org, asked: Asked, id: string = randomUUID()): Answer {
  const { to, sandbox = false, scheduledAt } = asked;
  if (settingsOf(org).relay_paused) refuse(409, 'Relay is paused. Resume it in Settings.');
  const letter = compose(org, asked);
  if (!letter.subject && !letter.text.trim() && isEmptyMessage(letter.html))
    refuse(400, 'Write a subject or a message first.');
  checkWords(letter);
  const log = (status: string) => {
    logMessage(org, { id, subject: letter.subject, recipient: to, sandbox, status });
    return { id, status };
  };

  // Blocks come before the schedule and the sandbox, so a blocked address is refused in both
  // cases.
  const block = reasonAgainst(org, to, 'relay');
  if (block) {
    log('suppressed');
    return new Refusal(422, `${to} is blocked (${block}), so nothing was sent.`);
  }
  const sender = sandbox ? '' : `${letter.fromLocal}@${sendingDomain(org)}`;
  // When the job falls due this time is no longer ahead, so the call goes on to send instead of
  // scheduling again.
  if (scheduledAt && new Date(scheduledAt) > now()) {
    // The request is stored, not the composed letter, so compose runs again when the job is due.
    // The subject goes along for the log, should that run be refused.
    org.schedule(LATER, new Date(scheduledAt), { id, asked, subject: letter.subject });
    return log('scheduled');
  }
  // A sandbox message ends here: it uses no allowance, counts no address check and is not handed
  // out.
  if (sandbox) return log('accepted');

  checkAllowance(org);
  if (isFoundOut(org, to, sender)) {
    log('failed');
    return new Refusal(422, `${to} does not exist, so nothing was sent.`);
  }
  // Counted before the bounce is looked for, so a bounced message uses up one email; one that
  // validation stops above does not.
  countEmails(org, 'relay', 1);
  if (isNobody(org, to, sender)) {
    log('bounced');
    suppress(org, to, 'relay', 'bounced');
    return new Refusal(422, `${to} does not exist. The message bounced, and the address is blocked from now on.`);
  }
  handOut(org, asked, sender, letter.subject, bodyOf(org, letter, id));
  return log('accepted');
}

/**
 * Sends messages that have waited, while Relay was paused or switched off or for their time. One that is refused then
 * says so in the log.
 */
onDue<{ id: string; asked: Asked; subject: string }>(LATER, (org, job) => {
  const { id, asked, subject } = job;
  // The job is put back unchanged for an hour, so the message keeps the id that the program was
  // given.
  if (settingsOf(org).relay_paused || isSwitchedOff(org, 'relay')) return org.schedule(LATER, fromNow(HOUR), job);
  try {
    sendRelay(org, asked, id);
  } catch (failure) {
    // A refusal that sendRelay returns is in the log already; a thrown one gets its entry below.
    // Other errors are passed on.
    if (!(failure instanceof Refusal)) throw failure;
    const { to: recipient, sandbox = false } = asked;
    logMessage(org, { id, subject, recipient, sandbox, status: 'failed' });
  }
});
