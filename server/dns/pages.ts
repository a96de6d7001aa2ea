/*
 * Serves a page that lists the announced DNS records by domain and changes them through plain HTML
 * forms. Every handler calls admitThisMachine before it reads or changes the store, and that order
 * has to stay. A POST ends in a redirect to the page, which reads the records anew, so nothing is
 * kept here between requests.
 */
import type { VisitorDoors } from '../core/doors';
import { html, Page, Redirect } from '../core/page';
import { admitThisMachine } from '../core/thisMachine';
import { type DnsRecord, listRecords, publishDomain, publishRecord } from './records';

const button = (action: string, label: string, look = '') =>
  html`<form method="post" action="/dns/${action}"><button class="${look}">${label}</button></form>`;

/**
 * A priority of 0 is shown, because only null and undefined are left out. A plain truth test would
 * hide it.
 */
const row = ({ id, type, host, value, priority, published }: DnsRecord) => html`<hr>
  <p><b>${type}</b>${priority == null ? '' : ` · priority ${priority}`}
    <span class="muted">${published ? '· published' : ''}</span><br>${host}<br>${value}</p>
  ${published ? button(`withdraw/${id}`, 'Withdraw') : button(`publish/${id}`, 'Publish')}`;

const isPublished = (records: DnsRecord[]) => records.every(({ published }) => published);

/** A domain with its records. It lies open while some of them wait. */
const card = (domain: string, records: DnsRecord[]) => html`<details class="card" ${isPublished(records) ? '' : 'open'}>
  <summary><b>${domain}</b></summary>
  ${isPublished(records) ? '' : html`<br>${button(`domain/${encodeURIComponent(domain)}`, 'Publish all', 'button')}`}
  ${records.map(row)}</details>`;

/** The provider of every domain: no record leaves this machine, and none is looked up anywhere else. */
export function dnsPages(open: VisitorDoors) {
  open.get('/dns', ({ store, ...visitor }) => {
    admitThisMachine(visitor);
    const records = listRecords(store);
    // Domains with something left to publish come first: false counts as 0 and true as 1, so a
    // waiting domain against a finished one gives 0 - 1 = -1. The sort is stable, so within both
    // groups the order of listRecords remains.
    const domains = [...new Set(records.map(({ domain }) => domain))]
      .map((domain) => [domain, records.filter((record) => record.domain === domain)] as const)
      .sort(([, one], [, other]) => Number(isPublished(one)) - Number(isPublished(other)));
    const empty = html`<p class="muted">No domain or address waits for records yet.</p>`;
    return new Page(
      'DNS records',
      html`<h1>DNS records</h1>
        <p>This page stands in for the DNS provider of every domain. Publish here what the app asks for, then verify it there.</p>
        ${domains.length > 0 ? domains.map(([domain, own]) => card(domain, own)) : empty}`,
    );
  });
  open.post('/dns/domain/:domain', ({ store, params, ...visitor }) => {
    admitThisMachine(visitor);
    publishDomain(store, params.domain);
    return new Redirect('/dns');
  });
  for (const act of ['publish', 'withdraw'])
    open.post(`/dns/${act}/:id`, ({ store, params, ...visitor }) => {
      admitThisMachine(visitor);
      // The word in the path becomes the new state: “publish” passes true and “withdraw” passes
      // false.
      publishRecord(store, params.id, act === 'publish');
      return new Redirect('/dns');
    });
}
