import { createHmac } from 'node:crypto';
import type { LookupAddress } from 'node:dns';
import { lookup } from 'node:dns/promises';
import http from 'node:http';
import https from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';
import { networkInterfaces } from 'node:os';

import { now } from './clock';
import { fairTurns } from './fairTurns';

const PATIENCE = 5000;

/** How many connections one host gets: a dead one would use up those of the whole server. */
const LINES = { maxSockets: 10 };
const services = {
  'http:': { request: http.request, agent: new http.Agent(LINES) },
  'https:': { request: https.request, agent: new https.Agent(LINES) },
};

const reserved = new BlockList();
for (const [address, prefix] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.0.0.0', 24],
  ['192.168.0.0', 16],
  ['198.18.0.0', 15],
  ['224.0.0.0', 3],
] as const)
  reserved.addSubnet(address, prefix, 'ipv4');
// These IPv6 ranges carry an IPv4 address within them.
for (const [address, prefix] of [
  ['2001::', 23],
  ['2002::', 16],
] as const)
  reserved.addSubnet(address, prefix, 'ipv6');

/** The public range of IPv6. All else belongs to a machine or its neighbours. */
const worldwide = new BlockList();
worldwide.addSubnet('2000::', 3, 'ipv6');

function isPublic(address: string) {
  if (isIP(address) === 4) return !reserved.check(address);
  return worldwide.check(address, 'ipv6') && !reserved.check(address, 'ipv6');
}

/** Whether an address is this machine's own: much listens there that is meant for itself alone. */
const isThisMachine = (address: string) =>
  Object.values(networkInterfaces()).some((own) => own?.some((one) => one.address === address));

const isOpen = (address: string) =>
  Boolean(process.env.QUORVANE_PRIVATE_CALLS) || (isPublic(address) && !isThisMachine(address));
const closed = (host: string) => new Error(`${host} is in a private network.`);

/**
 * Few names are looked up at once: the system does it in the threads that read files, and may take many seconds for a
 * dead one.
 */
const inFairTurn = fairTurns({ atOnce: 3, each: 1 });
const underWay = new Map<string, Promise<LookupAddress[]>>();

/** The addresses of a host. Thousands of calls to the same one share a look-up. */
function addressesOf(host: string) {
  const found =
    underWay.get(host) ??
    inFairTurn(host, () => lookup(host, { all: true }))
      .catch(() => [])
      .finally(() => underWay.delete(host));
  underWay.set(host, found);
  return found;
}

/** Checks the very addresses that are then called, so that a name can't lead elsewhere in between (DNS rebinding). */
const lookUp: LookupFunction = async (host, options, done) => {
  const found = await addressesOf(host);
  const [first] = found;
  if (!first) return done(new Error(`${host} is not known.`), '');
  if (!found.every(({ address }) => isOpen(address))) return done(closed(host), '');
  if (options.all) done(null, found);
  else done(null, first.address, first.family);
};

/** A signature that proves who has sent a record, and when: whoever knows the key makes the same one of "time.body". */
function signature(body: string, key: string) {
  const time = Math.floor(now().getTime() / 1000);
  return `t=${time},v1=${createHmac('sha256', key).update(`${time}.${body}`).digest('hex')}`;
}

export const isWebAddress = (address = '') => /^https?:/i.test(address) && URL.canParse(address);

/**
 * Sends a record to a web address that somebody has entered. It waits for a short time, follows nowhere else and
 * reaches nothing private on the network; whatever goes wrong, it says in words.
 */
export function callWebAddress(address: string, record: object, key?: string): Promise<void> {
  return new Promise((resolve, reject) => {
    if (!isWebAddress(address)) throw new Error('Only http and https addresses can be called.');
    const url = new URL(address);
    const host = url.hostname.replace(/[[\]]/g, '');
    if (isIP(host) && !isOpen(host)) throw closed(host);
    // Calls that began together get different timeouts, so that thousands do not end in the same moment.
    const signal = AbortSignal.timeout(PATIENCE + Math.floor(PATIENCE * Math.random()));
    const { request, agent } = services[url.protocol as keyof typeof services];
    const body = JSON.stringify(record);
    const headers = {
      'content-type': 'application/json',
      ...(key && { 'x-quorvane-signature': signature(body, key) }),
    };
    request(url, { method: 'POST', headers, agent, lookup: lookUp, signal })
      .on('response', (answer) => {
        answer.destroy();
        const { statusCode = 0 } = answer;
        if (statusCode >= 200 && statusCode < 300) resolve();
        else reject(new Error(`${host} answered with ${statusCode}.`));
      })
      .on('error', (failure) => {
        if (signal.aborted) reject(new Error(`${host} did not answer in time.`));
        else reject('code' in failure ? new Error(`${host} cannot be reached.`) : failure);
      })
      .end(body);
  });
}
