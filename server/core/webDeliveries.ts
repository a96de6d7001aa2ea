import { randomUUID } from 'node:crypto';

import { DAY, MINUTE } from '@/shared/basics/durations';

import { fromNow, now } from './clock';
import { onDue } from './jobs';
import type { Org } from './store';
import { callWebAddress } from './webCalls';

type Call = {
  url: string;
  record: object;
  /** The key that signs the record. */
  key?: string;
  /** The owner of the call, by whom it can be called off or made again. */
  ownerId?: string;
  /** The record that notes what became of the call. */
  noteId?: string;
};
/** A call that has not succeeded yet. After the last try it waits a month for its owner to make it again. */
type Delivery = Call & { id: string; tries: number; isPending: boolean };

const deliveries = (org: Org) => org.records<Delivery>('web-delivery');

const TRY = 'call a web address';
const FORGET = 'forget a web call';
const MONTH = 30 * DAY;
/** The pauses between the tries. */
const PAUSES = [1, 5, 30, 120, 480].map((minutes) => minutes * MINUTE);

type Hear = (org: Org, noteId: string, hasArrived: boolean, fault?: string) => void;
const listeners: Hear[] = [];

/** Calls the listener when the last call of a note has arrived, when one has failed (with the reason), and when one is given up. */
export const onDelivery = (hear: Hear) => void listeners.push(hear);

const tryAt = (org: Org, { id, tries }: Delivery, time = now()) => org.schedule(TRY, time, { id, tries });

function hold(org: Org, delivery: Delivery) {
  deliveries(org).put({ ...delivery, isPending: false });
  org.schedule(FORGET, fromNow(MONTH), { id: delivery.id });
}

const keepDelivery = (org: Org, call: Call) =>
  deliveries(org).put({ ...call, id: randomUUID(), tries: 0, isPending: true });

/** Sends a record to a web address that somebody has entered: soon, and again with growing pauses until it is taken. */
export const deliverRecord = (org: Org, call: Call) => tryAt(org, keepDelivery(org, call));

/** Does the same, and begins as soon as the request has succeeded. */
export const deliverAtOnce = (org: Org, call: Call) => tryNow(org, keepDelivery(org, call));

/** Makes all calls again that have not succeeded. */
export function retryDeliveries(org: Org, ownerId: string) {
  for (const delivery of deliveries(org).where({ ownerId }))
    tryAt(org, deliveries(org).put({ ...delivery, tries: 0, isPending: true }));
}

/** Stops the retries until somebody wants them again. */
export function holdDeliveries(org: Org, ownerId: string) {
  for (const delivery of deliveries(org).where({ ownerId, isPending: true })) hold(org, delivery);
}

export function forgetDeliveries(org: Org, ownerId: string) {
  deliveries(org).removeWhere({ ownerId });
}

/** Gives up an owner's calls, but for those to addresses that it still calls. */
export function giveUpDeliveries(org: Org, ownerId: string, kept: string[] = []) {
  for (const { id, url, noteId, isPending } of deliveries(org).where({ ownerId })) {
    if (kept.includes(url)) continue;
    deliveries(org).remove(id);
    if (noteId && isPending) for (const hear of listeners) hear(org, noteId, false);
  }
}

/** How many calls each organisation makes at once. More would only wait for one another, until it is too late for them. */
const MOST_AT_ONCE = 300;
const underWay = new Map<string, number>();
const count = ({ id }: Org, change: 1 | -1) => underWay.set(id, (underWay.get(id) ?? 0) + change);

/** Makes a call. The next try is arranged before this one begins, so that none is lost when the server stops in between. */
function tryNow(org: Org, delivery: Delivery) {
  if ((underWay.get(org.id) ?? 0) >= MOST_AT_ONCE) return tryAt(org, delivery, fromNow(MINUTE * Math.random()));
  const { id, tries, url, record, key, ownerId, noteId } = delivery;
  const pause = PAUSES[tries];
  const next = deliveries(org).put({ ...delivery, tries: tries + 1 });
  if (pause !== undefined) tryAt(org, next, fromNow(pause));
  else if (ownerId) hold(org, next);
  else deliveries(org).remove(id);
  const settle = (hasArrived: boolean, fault?: string) => {
    if (hasArrived) deliveries(org).remove(id);
    if (!noteId || (hasArrived && deliveries(org).count({ noteId }) > 0)) return;
    for (const hear of listeners) hear(org, noteId, hasArrived, fault);
  };
  const call = () =>
    callWebAddress(url, record, key).then(
      () => settle(true),
      ({ message }) => settle(false, pause === undefined ? undefined : message),
    );
  org.afterwards(() => {
    count(org, 1);
    void call()
      .catch(() => {}) // The server has stopped meanwhile.
      .finally(() => count(org, -1));
  });
}

onDue<Pick<Delivery, 'id' | 'tries'>>(TRY, (org, { id, tries }) => {
  const delivery = deliveries(org).find(id);
  if (delivery?.isPending && delivery.tries === tries) tryNow(org, delivery);
});

onDue<{ id: string }>(FORGET, (org, { id }) => {
  if (deliveries(org).find(id)?.isPending === false) deliveries(org).remove(id);
});
