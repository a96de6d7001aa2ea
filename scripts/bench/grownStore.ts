import { randomUUID } from 'node:crypto';

import { DAY } from '@/shared/basics/durations';

import type { Org } from '../../server/core/store';
import { personAt } from '../../server/demo/people';

type Grown = { id: string; [field: string]: unknown };

type Growth = {
  total: number;
  /** Selects the records that are copied. */
  like?: (ownerId: string) => object;
  /** Fields in which the copies differ from those. */
  but?: (ownerId: string) => object;
  /** The least length of their texts. */
  text?: number;
  /** The search finds these records by other words than their texts. */
  hasOtherWords?: true;
};

/** What years of work leave. Whatever is named by others stands before them. */
const GROWN: Record<string, Growth> = {
  contact: { total: 5000, like: () => ({ source: 'external' }) },
  deal: { total: 5000 },
  lead: { total: 5000 },
  'crm-activity': { total: 5000 },
  'crm-note': { total: 5000 },
  ticket: { total: 5000 },
  'ticket-comment': { total: 10_000 },
  'work-item': { total: 5000 },
  event: { total: 5000 },
  'meet-room': { total: 5000, hasOtherWords: true },
  'meet-recording': { total: 1000, hasOtherWords: true },
  'booking-appointment': { total: 5000 },
  'automation-run': { total: 5000 },
  'chat-message': { total: 200_000, but: () => ({ pinned: false, pinnedAt: null }) },
  mail: { total: 20_000, like: (ownerId) => ({ ownerId, folder: 'inbox' }), text: 4000 },
  drive: {
    total: 5000,
    like: (ownerId) => ({ kind: 'file', ownerId }),
    but: (ownerId) => ({ parentId: ownerId, trashedAt: null }),
  },
  docs: { total: 2000 },
  note: { total: 5000, like: (ownerId) => ({ ownerId }), text: 2000 },
  'form-response': { total: 5000 },
  'kb-article': { total: 1000, text: 4000 },
  'portal-page': { total: 1000, text: 4000 },
  'portal-ask': { total: 200 },
  'wiki-page': { total: 2000, text: 4000 },
  'wiki-visit': { total: 5000 },
  'relay-message': { total: 20_000 },
  'shop-order': { total: 5000 },
  subscriber: { total: 5000 },
  'audience-member': { total: 5000 },
};

const MOMENT = /\d{4}-\d\d-\d\dT[\d:.]+Z/g;

/** The code that leads into a meeting. */
const CODE = /\b[a-z]{3}-[a-z]{4}-[a-z]{3}\b/g;
const codeOf = (code: string, days: number) =>
  code.slice(0, -3) + [...String(days).padStart(3, '0')].map((digit) => 'klmnopqrst'.charAt(Number(digit))).join('');

const ID = /[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g;

/** Lets an organisation grow as it does in years: what it has comes about again and again. */
export function grow(org: Org) {
  const ownerId = personAt(org).id;
  const copies = new Map<string, string[]>();

  /** The same record some days earlier, with an address of its own. What it names are copies, too. */
  function earlier(record: Grown, days: number, length: number): Grown {
    const copy: Grown = JSON.parse(
      JSON.stringify(record)
        .replace(MOMENT, (moment) => new Date(Date.parse(moment) - days * DAY).toISOString())
        .replace(CODE, (code) => codeOf(code, days))
        .replace(/(?<=[\w.])@(?!wickford)/g, `.${days}@`)
        .replace(ID, (id) => {
          const known = copies.get(id) ?? [id];
          return known[days % known.length] ?? id;
        }),
    );
    const { body } = copy;
    const isShort = typeof body === 'string' && body.length > 0 && body.length < length;
    return { ...copy, id: randomUUID(), ...(isShort && { body: `${body}\n\n`.repeat(length / body.length) }) };
  }

  for (const [kind, { total, like, but, text = 0, hasOtherWords }] of Object.entries(GROWN)) {
    const records = org.records<Grown>(kind);
    const samples = records.where(like?.(ownerId) ?? {});
    const made: [string, string][] = [];
    for (let count = records.count({}); count < total && samples.length > 0; count++) {
      const sample = samples[count % samples.length] as Grown;
      const record = { ...earlier(sample, 1 + Math.floor(count / samples.length), text), ...but?.(ownerId) };
      const { subject, title, name, body } = record;
      records.put(record, hasOtherWords ? undefined : [subject, title, name, body].join(' '));
      made.push([sample.id, record.id]);
    }
    for (const [id, copy] of made) copies.set(id, [...(copies.get(id) ?? []), copy]);
  }
}
