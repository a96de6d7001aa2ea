import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setImmediate } from 'node:timers/promises';

import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';

import { callWebAddress } from './webCalls';

vi.mock('node:os', async (original) => ({
  ...(await original<object>()),
  networkInterfaces: () => ({ eth0: [{ address: '203.0.113.9' }] }),
}));

const received: string[] = [];
const receiver = createServer((request, response) => {
  request.on('data', (text) => received.push(String(text)));
  request.on('end', () => {
    const isMoved = request.url === '/moved';
    response.writeHead(isMoved ? 302 : 200, isMoved ? { location: '/' } : {}).end('{}');
  });
});
await new Promise<void>((done) => void receiver.listen(0, done));
afterAll(() => receiver.close());
beforeEach(() => void received.splice(0));
afterEach(() => vi.unstubAllEnvs());

const { port } = receiver.address() as AddressInfo;
const outcome = (address: string) =>
  callWebAddress(address, { lamp: 'Pier' }).then(
    () => 'taken',
    ({ message }) => message,
  );

test.each([
  ['http://127.0.0.1', '127.0.0.1 is in a private network.'],
  ['http://0x7f.1', '127.0.0.1 is in a private network.'],
  ['http://localhost', 'localhost is in a private network.'],
  ['http://[::1]', '::1 is in a private network.'],
  ['http://[::ffff:10.0.0.1]', '::ffff:a00:1 is in a private network.'],
  ['http://169.254.169.254', '169.254.169.254 is in a private network.'],
  ['http://203.0.113.9', '203.0.113.9 is in a private network.'],
  ['', 'Only http and https addresses can be called.'],
  ['file:///etc/hosts', 'Only http and https addresses can be called.'],
  ['https://nobody.invalid', 'nobody.invalid is not known.'],
])('%s is not called', async (address, reason) => {
  expect(await outcome(address.replace(/(127.0.0.1|localhost|0x7f.1|\])$/, `$1:${port}`))).toBe(reason);
  expect(received).toEqual([]);
});

test('where a setting opens the network, a record arrives once, and nobody is followed elsewhere', async () => {
  vi.stubEnv('QUORVANE_PRIVATE_CALLS', '1');
  expect(await outcome(`http://localhost:${port}`)).toBe('taken');
  expect(await outcome(`http://127.0.0.1:${port}/moved`)).toBe('127.0.0.1 answered with 302.');
  expect(await outcome('http://127.0.0.1:1')).toBe('127.0.0.1 cannot be reached.');
  expect(received).toEqual(['{"lamp":"Pier"}', '{"lamp":"Pier"}']);
});

test('many calls to one host look it up together, and leave the threads of the server to others', async () => {
  const calls = Array.from({ length: 10 }, () => outcome('https://nobody.invalid'));
  await setImmediate();
  expect(process.getActiveResourcesInfo().filter((name) => name === 'GetAddrInfoReqWrap')).toHaveLength(1);
  expect(new Set(await Promise.all(calls))).toEqual(new Set(['nobody.invalid is not known.']));
});

test('a host that is slow keeps few lines of the server, however many calls wait for it', async () => {
  vi.stubEnv('QUORVANE_PRIVATE_CALLS', '1');
  let [now, most] = [0, 0];
  const slow = createServer((_, response) => {
    most = Math.max(most, ++now);
    setTimeout(() => response.end(() => now--), 20);
  });
  await new Promise<void>((done) => void slow.listen(0, done));
  const address = `http://localhost:${(slow.address() as AddressInfo).port}`;
  expect(new Set(await Promise.all(Array.from({ length: 40 }, () => outcome(address))))).toEqual(new Set(['taken']));
  expect(most).toBeLessThanOrEqual(10);
  slow.close();
});
