import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { AddedContact, SessionUser, updateCampaignContactSchema } from '@/shared';
import { WEEK } from '@/shared/basics/durations';
import { isSame } from '@/shared/basics/isSame';

import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { ownAddress } from '../core/ownAddress';
import { html } from '../core/page';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { checkReaders } from '../mail/addresses';
import { sendOwnLetter } from '../relay/ownLetters';
import { allowAgain, LEFT, reasonAgainst, suppress } from '../sending/suppressions';
import { join, showPeople } from './audiences';
import { runs, startFlows } from './flowRuns';
import { findFormerAt, forgetFormer, keepFormer } from './former';
import { senderAt } from './letters';
import { countOutcome } from './outcomes';
import { consents, findAudience, findSubscriber, isOn, memberships, type Subscriber, subscribers } from './people';
import { callOff, messages } from './queue';
import { senderName, settingsOf } from './settings';

type Newcomer = {
  audienceId: string;
  email: string;
  firstName?: string;
  timezone?: string;
  tags?: string[];
  fields?: Record<string, string>;
  consentText: string;
  source: string;
};

const LISTED: AddedContact = { added: false, reason: 'listed' };

const findByAddress = (org: Org, email: string) => subscribers(org).where({ address: email.toLowerCase() })[0];

const recordConsent = (
  org: Org,
  subscriberId: string,
  text: string,
  source: string,
  by?: string,
  audienceId?: string,
) => consents(org).put({ id: randomUUID(), subscriberId, audienceId, text, source, at: now().toISOString(), by });

/** Why somebody new gets none of this mail, if so. Who was deleted may have left since, by a link in their old mail. */
function reasonAgainstNewcomer(org: Org, { email }: Newcomer) {
  if (findFormerAt(org, email)?.hasLeft) suppress(org, email, 'campaigns', LEFT);
  return reasonAgainst(org, email, 'campaigns');
}

/** Takes somebody onto a list, with what they have agreed to. Who has left or cannot be reached stays out. */
export function addSubscriber(org: Org, newcomer: Newcomer, by?: SessionUser): AddedContact {
  if (reasonAgainstNewcomer(org, newcomer)) return { added: false, reason: 'suppressed' };
  return enrol(org, newcomer, settingsOf(org).double_opt_in, by);
}

/**
 * Takes in who has filled in a public form. Somebody who once left may come back, but has to confirm: anybody could
 * have typed their address.
 */
export function signUp(org: Org, newcomer: Newcomer) {
  const reason = reasonAgainstNewcomer(org, newcomer);
  if (!reason || reason === LEFT) enrol(org, newcomer, settingsOf(org).double_opt_in || reason === LEFT);
}

function enrol(org: Org, newcomer: Newcomer, mustConfirm: boolean, by?: SessionUser): AddedContact {
  const { audienceId, email, firstName, timezone, tags = [], fields, consentText, source } = newcomer;
  findAudience(org, audienceId);
  const before = findByAddress(org, email);
  // Whoever had left joins this list alone, and none that they were on then.
  if (before?.status === 'unsubscribed') memberships(org).removeWhere({ subscriberId: before.id });
  const isListed = before !== undefined && isOn(org, audienceId, before.id);
  if (isListed && before.status === 'subscribed') return addDetails(org, before, newcomer);

  const former = before ? undefined : findFormerAt(org, email);
  if (former) forgetFormer(org, former.id);
  const person = subscribers(org).put({
    ...before,
    id: before?.id ?? former?.id ?? randomUUID(),
    email: before?.email ?? email,
    address: email.toLowerCase(),
    status: before?.status === 'subscribed' || !mustConfirm ? 'subscribed' : 'pending',
    fields: { ...before?.fields, ...fields, ...(firstName && (by || !before?.fields.firstName) && { firstName }) },
    tags: [...new Set([...(before?.tags ?? []), ...tags])],
    timezone: timezone ?? before?.timezone,
  });
  recordConsent(org, person.id, consentText, source, by?.id, audienceId);
  if (!isListed) join(org, audienceId, person.id);
  const isAsked = person.status === 'pending';
  if (isAsked) askToConfirm(org, person);
  const isWrittenTo = isAsked || startFlows(org, 'joined', person, audienceId);
  if (by && isWrittenTo) checkReaders(org, by, [email]);
  return isListed && isAsked ? LISTED : { added: true };
}

/** Adds what was not known yet, such as a date or a tag, to somebody who is on the list already. */
function addDetails(org: Org, before: Subscriber, { fields, tags = [] }: Newcomer): AddedContact {
  const person = { ...before, fields: { ...before.fields, ...fields }, tags: [...new Set([...before.tags, ...tags])] };
  if (isSame(person, before)) return LISTED;
  subscribers(org).put(person);
  return { added: false, reason: 'changed' };
}

/** Asks somebody to confirm, once a week at most, however often a stranger types the address into a form. */
function askToConfirm(org: Org, person: Subscriber) {
  if (person.askedAt && now().getTime() - Date.parse(person.askedAt) < WEEK) return;
  subscribers(org).put({ ...person, askedAt: now().toISOString() });
  const token = newToken();
  org.publish('subscription', digest(token), person.id);
  const name = senderName(org);
  sendOwnLetter(org, {
    from: senderAt(org, 'receipts'),
    to: person.email,
    subject: `Do you want mail from ${name}?`,
    body: html`<p>Somebody, hopefully you, asked for mail from ${name} to this address.</p>
      <p><a href="${ownAddress(org)}/news/confirm/${token}">Yes, send it to me</a></p>
      <p>If it was not you, do nothing. Without your yes, we send you no news.</p>`.text,
  });
}

/** Whether somebody who has left may come back. After a complaint or a bounce, no mail goes to the address any more. */
export function mayReturn(org: Org, { email }: Pick<Subscriber, 'email'>) {
  const reason = reasonAgainst(org, email, 'campaigns');
  return !reason || reason === LEFT;
}

/** Subscribes somebody again who says themselves that they want this mail. */
export function subscribeAgain(org: Org, id: string, source: string) {
  const before = findSubscriber(org, id);
  if (!mayReturn(org, before)) refuse(409, 'We cannot send mail to this address.');
  allowAgain(org, before.email, 'campaigns');
  if (before.status === 'subscribed') return;
  const person = subscribers(org).put({ ...before, status: 'subscribed', askedAt: undefined });
  recordConsent(org, id, 'Yes, send it to me', source);
  if (before.status === 'pending')
    for (const { audienceId } of memberships(org).where({ subscriberId: id }))
      startFlows(org, 'joined', person, audienceId);
}

export function unsubscribe(org: Org, id: string) {
  const before = findSubscriber(org, id);
  if (before.status === 'unsubscribed') return;
  suppress(org, before.email, 'campaigns', LEFT);
  const person = subscribers(org).put({ ...before, status: 'unsubscribed' });
  callOff(org, { subscriberId: id });
  startFlows(org, 'unsubscribed', person);
}

/** Notes the complaint of somebody who says that they never asked for this mail. */
export function complain(org: Org, id: string) {
  const person = findSubscriber(org, id);
  if (person.status === 'suppressed') return;
  suppress(org, person.email, 'campaigns', 'complaint');
  subscribers(org).put({ ...person, status: 'suppressed' });
  callOff(org, { subscriberId: id });
  countOutcome(org, 'complaint');
}

/** Changes a person. Fields that are not named stay, such as the dates that flows wait for. */
export function updateSubscriber(org: Org, id: string, input: output<typeof updateCampaignContactSchema>) {
  const person = findSubscriber(org, id);
  const { status, fields, tags, timezone } = onNewest(person, input);
  subscribers(org).put({
    ...person,
    fields: { ...person.fields, ...fields },
    tags: tags ? [...new Set(tags.filter(Boolean))] : person.tags,
    timezone: timezone === undefined ? person.timezone : timezone,
  });
  if (status) unsubscribe(org, id);
}

/** Forgets a person with what they have agreed to. That they want no mail is not forgotten. */
export function deleteSubscriber(org: Org, id: string, step: object) {
  const person = findSubscriber(org, id);
  checkSeen(showPeople(org, [person])[0] ?? person, step);
  keepFormer(org, id, person.email);
  subscribers(org).remove(id);
  callOff(org, { subscriberId: id });
  for (const kept of [memberships(org), consents(org), runs(org), messages(org)])
    kept.removeWhere({ subscriberId: id });
}
