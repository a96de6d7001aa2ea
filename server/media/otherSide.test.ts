import { expect, test, vi } from 'vitest';

import { receiveFrom } from './publishing';
import { sendTo } from './subscribing';

const LONG = `\r\na=rid:1 send`.repeat(5000);
const describeParts = (count: number, more = '') =>
  `v=0${Array.from({ length: count }, (_, mid) => `\r\nm=audio 9 UDP/TLS/RTP/SAVPF 96\r\na=mid:${mid}${more}`).join('')}\r\n`;
const addressOf = (port: number) => `candidate:1 1 udp 2116026367 127.0.0.1 ${1024 + port} typ host`;

test('an offer of more than anybody sends is refused before it costs anything, as is an answer to more than was offered', async () => {
  const { answer, connection } = receiveFrom(vi.fn());
  await expect(answer(describeParts(1500))).rejects.toThrow('This offer may have 50 parts, and it comes to 1500.');
  await expect(answer(describeParts(1, LONG))).rejects.toThrow('A part of this offer is too long.');
  expect(connection.getTransceivers()).toEqual([]);
  await connection.close();

  const { accept, close } = sendTo(vi.fn(), vi.fn());
  await expect(accept(describeParts(1))).rejects.toThrow('This answer may have 0 parts, and it comes to 1.');
  await close();
});

test('a device is looked for at each of its addresses once, not at thousands, and not by names that may be dead', async () => {
  const { answer, addAddress, connection } = receiveFrom(vi.fn());
  const known = () => connection.iceTransports[0]?.connection.remoteCandidates.length;
  const offer = describeParts(1, `\r\na=rtpmap:96 OPUS/48000/2\r\na=${addressOf(0)}`);
  for (let time = 0; time < 3; time++) await answer(offer);
  await addAddress({ candidate: addressOf(0).replace('127.0.0.1', 'dead.local'), sdpMid: '0' });
  expect(known()).toBe(1);
  for (let port = 0; port < 1000; port++) await addAddress({ candidate: addressOf(port), sdpMid: '0' });
  expect(known()).toBe(100);
  await connection.close();
});
