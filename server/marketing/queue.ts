import { randomUUID } from 'node:crypto';

import type { Campaign } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';
import { byId } from '@/shared/basics/lists';

import { isSwitchedOff } from '../core/access';
import { fromNow, now } from '../core/clock';
import { onDue, someAtATime } from '../core/jobs';
import type { Org } from '../core/store';
import { digest } from '../core/tokens';
import { isNobody } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { allowanceOf, countEmails } from '../sending/allowance';
import { suppress } from '../sending/suppressions';
import { canWrite, senderAt, writeLetter } from './letters';
import { countOutcome, DELIVERY } from './outcomes';
import { isOn, mayBeWrittenTo, type Subscriber, subscribers } from './people';
import { settingsOf } from './settings';
import { nextMailTime } from './timing';

/** What a message to many people says. It is kept once. */
type Content = Pick<Campaign, 'subject' | 'html' | 'fromLocal'>;

/** One mail to one person. It waits until it is due; later it tells who has opened it. */
export type Message = {
  id: string;
  subscriberId: string;
  contentId: string;
  /** The campaign or the flow to which it belongs. */
  campaignId?: string;
  flowId?: string;
  /** The run through a flow that goes on after it. */
  runId?: string;
  /** The list that the mail is for. */
  audienceId?: string;
  /** Null once it is sent. */
  due: string | null;
  openedAt?: string;
  clickedAt?: string;
};

export const messages = (org: Org) => org.records<Message>('marketing-message');
const contents = (org: Org) => org.records<Content & { id: string }>('marketing-content');

export const FLOW_STEP = 'next step of a flow';
/** How many mails go out in one step, or how many characters, before others have their turn. */
const [AT_ONCE, MOST_TEXT] = [10, 200_000];

const deliverAt = (org: Org, time: string) => org.schedule(DELIVERY, new Date(time), {});

/** When somebody may get their next mail. A later time is rounded to a full minute, so that many go out together. */
function dueTime(org: Org, person: Subscriber, from: Date): string {
  const time = nextMailTime(org, person, from);
  return (time > from ? new Date(Math.ceil(time.getTime() / MINUTE) * MINUTE) : from).toISOString();
}

/** Puts a mail on the way to everybody given, each at the first time at which they may get one. */
export function enqueue(
  org: Org,
  people: Subscriber[],
  content: Content,
  source: Pick<Message, 'campaignId' | 'flowId' | 'audienceId' | 'runId'>,
) {
  const { subject, html, fromLocal } = content;
  const contentId = digest(JSON.stringify([subject, html, fromLocal]));
  contents(org).put({ id: contentId, subject, html, fromLocal });
  const from = now();
  const times = new Set<string>();
  for (const person of people) {
    const due = dueTime(org, person, from);
    times.add(due);
    messages(org).put({ id: randomUUID(), subscriberId: person.id, contentId, ...source, due });
  }
  for (const time of times) deliverAt(org, time);
}

const WAITING = { by: 'due', from: '' } as const;

export const countWaiting = (org: Org, about: Partial<Message> = {}) => messages(org).count(about, WAITING);

/** Forgets texts for which nobody waits any more. */
function forgetContents(org: Org, sent: Message[]) {
  for (const contentId of new Set(sent.map((message) => message.contentId)))
    if (messages(org).count({ contentId }, WAITING) === 0) contents(org).remove(contentId);
}

/** Takes back mail that is still on its way, of a campaign or to a person. Flows look at what that means for them. */
export function callOff(org: Org, about: Partial<Message>) {
  const waiting = messages(org).where(about, WAITING);
  for (const { id, runId } of waiting) {
    messages(org).remove(id);
    if (runId) org.schedule(FLOW_STEP, now(), { runId });
  }
  forgetContents(org, waiting);
}

/** Goes on with mail that has waited while sending was paused. */
export const resumeDelivery = (org: Org) => deliverAt(org, now().toISOString());

/** Gives waiting mail new times, by the hours that hold now. */
const retime = someAtATime('find new times for waiting mail', 100, (org, _: null, ids: string[]) => {
  const waiting = messages(org).where({}, { ...WAITING, among: { id: ids } });
  const people = byId(subscribers(org).where({}, { among: { id: waiting.map(({ subscriberId }) => subscriberId) } }));
  const times = new Set<string>();
  for (const message of waiting) {
    const person = people.get(message.subscriberId);
    const due = person ? dueTime(org, person, now()) : message.due;
    if (due === message.due || !due) continue;
    messages(org).put({ ...message, due });
    times.add(due);
  }
  for (const time of times) deliverAt(org, time);
});

export const retimeWaiting = (org: Org) =>
  retime(
    org,
    null,
    messages(org)
      .where({}, WAITING)
      .map(({ id }) => id),
  );

/**
 * Whether this month's allowance is used up, and nobody wants to pay for more. Flows leave room for what campaigns have
 * promised.
 */
function isSpent(org: Org, { flowId }: Message) {
  const { usedEmails, includedEmails } = allowanceOf(org, 'campaigns');
  const promised = flowId ? countWaiting(org, { flowId: undefined }) : 0;
  return usedEmails + promised >= includedEmails && !settingsOf(org).overage_enabled;
}

/** The beginning of the next month, in UTC as everywhere on the platform. Each month has an allowance of its own. */
const nextMonth = () => new Date(Date.UTC(now().getUTCFullYear(), now().getUTCMonth() + 1));

function deliver(org: Org, message: Message) {
  const person = subscribers(org).find(message.subscriberId);
  const content = contents(org).find(message.contentId);
  // The person may have left while the mail waited.
  if (!person || !content || !mayBeWrittenTo(org, person)) return messages(org).remove(message.id);
  if (message.flowId && !isOn(org, message.audienceId, person.id)) return messages(org).remove(message.id);
  const isEarly = dueTime(org, person, now()) > now().toISOString();
  const hasNoRoom = !isEarly && isSpent(org, message);
  // A flow's letters are not lost when the allowance is used up: they wait for the next month.
  if (isEarly || (hasNoRoom && message.flowId)) {
    const due = dueTime(org, person, isEarly ? now() : nextMonth());
    messages(org).put({ ...message, due });
    return deliverAt(org, due);
  }
  if (hasNoRoom) {
    countOutcome(org, 'failed');
    return messages(org).remove(message.id);
  }
  const sender = senderAt(org, content.fromLocal);
  deliverMail(org, sender, { ...writeLetter(org, content, person, message.id), to: [{ email: person.email }] });
  countEmails(org, 'campaigns', 1);
  messages(org).put({ ...message, due: null });
  subscribers(org).put({ ...person, lastMailAt: now().toISOString() });
  const isReturned = isNobody(org, person.email, sender.email);
  countOutcome(org, isReturned ? 'bounce' : 'delivered');
  if (!isReturned) return;
  suppress(org, person.email, 'campaigns', 'bounced');
  subscribers(org).put({ ...person, status: 'bounced' });
}

/** The first of these mails: few, where they are long. */
function firstOf(org: Org, due: Message[]) {
  let length = 0;
  return due.filter(({ contentId }, at) => {
    length += contents(org).find(contentId)?.html.length ?? 0;
    return at === 0 || length < MOST_TEXT;
  });
}

/** Sends what is due. One mail that fails holds up no other. */
export function deliverDue(org: Org) {
  if (settingsOf(org).campaigns_paused) return;
  if (isSwitchedOff(org, 'marketing') || !canWrite(org)) return deliverAt(org, fromNow(60 * MINUTE).toISOString());
  const due = messages(org).where({}, { by: 'due', below: fromNow(1).toISOString(), limit: AT_ONCE });
  const first = firstOf(org, due);
  for (const message of first) {
    try {
      deliver(org, message);
    } catch (failure) {
      console.error(failure);
      countOutcome(org, 'failed');
      messages(org).remove(message.id);
    }
    const { id, runId } = message;
    if (runId && !messages(org).find(id)?.due) org.schedule(FLOW_STEP, now(), { runId, isOut: true });
  }
  forgetContents(org, first);
  if (due.length === AT_ONCE || first.length < due.length) resumeDelivery(org);
}

onDue(DELIVERY, deliverDue);
