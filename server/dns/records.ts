import type { DnsRecordHint } from '@/shared';

import type { Store } from '../core/store';
import { digest } from '../core/tokens';

/** A record that somebody is to publish, or has published, at the provider of a domain. */
export type DnsRecord = DnsRecordHint & { id: string; domain: string; published: boolean };

// Domain names belong to no organisation of this server, so their records stand above them.
const records = (store: Store) => store.org('').records<DnsRecord>('dns-record');

const idOf = ({ type, host, value }: DnsRecordHint) => digest([type, host, value].join(' '));

/** Makes what a records sheet shows ready to be published on /dns. What is published there already stays so. */
export function announceRecords(store: Store, domain: string, hints: DnsRecordHint[]) {
  for (const hint of hints) {
    const id = idOf(hint);
    records(store).put({ published: false, ...records(store).find(id), ...hint, id, domain });
  }
}

/** Whether the world finds all of these records. */
export const arePublished = (store: Store, hints: DnsRecordHint[]) =>
  hints.every((hint) => records(store).find(idOf(hint))?.published ?? false);

/** Forgets the records of a domain or an address that is given up. */
export function forgetRecords(store: Store, hints: DnsRecordHint[]) {
  for (const hint of hints) records(store).remove(idOf(hint));
}

export const listRecords = (store: Store) => records(store).where({}, { by: 'domain' });

export function publishRecord(store: Store, id: string, published: boolean) {
  records(store).put({ ...records(store).need(id, 'This record is no longer asked for.'), published });
}

export function publishDomain(store: Store, domain: string) {
  for (const record of records(store).where({ domain })) records(store).put({ ...record, published: true });
}
