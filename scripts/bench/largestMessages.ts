import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';

import { SignalRequest, TrackType } from '@livekit/protocol';
import { WebSocket } from 'ws';

import type { MeetJoinResult } from '@/shared';

import { LONGEST_MESSAGE } from '../../server/media/ownService';
import { startServer } from '../../server/testing/server';
import { headersOf, send, smallRequest, waitDuring } from './asking';

/** Some of it is done after the last message, such as looking for the other side of a call. */
const AFTERWARDS = 500;
const OFTEN = 1000;

const many = <Item>(count: number, make: (at: number) => Item) => Array.from({ length: count }, (_, at) => make(at));

type Message = ConstructorParameters<typeof SignalRequest>[0];
const written = (message: object) => new SignalRequest({ message } as Message).toBinary();

type FieldInfo = ReturnType<typeof SignalRequest.fields.list>[number];
type MessageType = Extract<FieldInfo, { kind: 'message' }>['T'];

/** A message of this kind whose texts and lists together have so many bytes. */
function fill(type: MessageType, bytes: number): object {
  const fields = type.fields.list();
  const share = bytes / fields.length;
  const contentOf = (field: FieldInfo) => {
    if (field.kind === 'message') return field.repeated ? Array(Math.floor(share / 2)).fill({}) : fill(field.T, share);
    if (field.kind !== 'scalar' || field.T !== 9) return undefined;
    return field.repeated ? Array(Math.floor(share / 3)).fill('a') : 'a'.repeat(share);
  };
  return Object.fromEntries(fields.map((field) => [field.localName, contentOf(field)]));
}

const addressOf = (at: number) => `candidate:${at} 1 udp 2116026367 127.0.0.1 ${1024 + at} typ host`;

/** What a browser writes of its microphone, and more. */
const partOf = (mid: number, more = '') => `m=audio 9 UDP/TLS/RTP/SAVPF 96
a=mid:${mid}
a=msid:- track${mid}
a=ice-ufrag:f66a
a=ice-pwd:fdd5e47324b58260a63df4aa
a=fingerprint:sha-256 ${Array(32).fill('CC').join(':')}
a=setup:actpass
a=sendonly
a=rtcp-mux
a=rtpmap:96 OPUS/48000/2
${more}`;

const offerOf = (...parts: string[]) =>
  written({ case: 'offer', value: { type: 'offer', sdp: `v=0\n${parts.join('')}`.replaceAll('\n', '\r\n') } });

const announce = (at: number) =>
  written({ case: 'addTrack', value: { cid: `track${at}`, type: TrackType.AUDIO, name: 'a' } });

/** All that a client can ask of a call: each kind of message in its largest size, and again and again. */
const ofCalls: Record<string, (string | Uint8Array)[]> = {
  ...Object.fromEntries(
    SignalRequest.fields.list().flatMap((field) => {
      const write = (bytes: number) =>
        written({ case: field.localName, value: field.kind === 'message' ? fill(field.T, bytes) : 1n });
      return [
        [`the largest ${field.localName}`, [write(LONGEST_MESSAGE * 0.9)]],
        [`${OFTEN} times ${field.localName}`, many(OFTEN, () => write(50))],
      ];
    }),
  ),
  'an offer of 900 parts': [offerOf(...many(900, (at) => partOf(at)))],
  'an offer of 40 tracks': [...many(40, announce), offerOf(...many(40, (at) => partOf(at)))],
  'an offer of 4000 addresses': [
    offerOf(...many(20, (mid) => partOf(mid, many(200, (at) => `a=${addressOf(200 * mid + at)}\n`).join('')))),
  ],
  '200 offers': many(200, () => offerOf(partOf(0))),
  '900 addresses': [
    offerOf(partOf(0)),
    ...many(900, (at) =>
      written({ case: 'trickle', value: { candidateInit: JSON.stringify({ candidate: addressOf(at), sdpMid: '0' }) } }),
    ),
  ],
};

/** All that a client can ask of the chat's channel, in the words of its protocol. */
const ofChat = (spaceId: string, token: string): typeof ofCalls => ({
  'the largest word of typing': many(OFTEN, () => `42["typing",{"spaceId":"${'a'.repeat(9900)}"}]`),
  'thousands of words of typing': many(5 * OFTEN, () => `42["typing",{"spaceId":"${spaceId}"}]`),
  'words that nobody knows': many(5 * OFTEN, (at) => `42${at}["hello",[[[]]]]`),
  'comings and goings': many(OFTEN, (at) => (at % 2 ? `40{"token":"${token}"}` : '41')),
  'other rooms': many(OFTEN, (at) => `40/${at},{"token":"${token}"}`),
  files: [`45${OFTEN}-["typing",{"_placeholder":true,"num":0}]`, ...many(OFTEN, () => Buffer.alloc(9900))],
});

/** What others wait for while somebody sends what these two doors take: the worst of each. */
export async function largestMessages() {
  const server = await startServer();
  const askSmall = smallRequest(server);
  const ask = async (method: string, path: string, body?: object) =>
    JSON.parse((await send(server, method, `/api/v1${path}`, headersOf(server), body && JSON.stringify(body))).text);

  async function flood(address: string, hello: string[], messages: (string | Uint8Array)[]) {
    const channel = new WebSocket(address).on('error', () => {}); // Whoever sends too much is cut off.
    await once(channel, 'message');
    for (const message of hello) channel.send(message);
    await pause(50);
    const { longest } = await waitDuring(askSmall, async () => {
      for (const message of messages) channel.send(message);
      await pause(AFTERWARDS);
    });
    channel.terminate();
    return longest;
  }

  const worst = { calls: { what: '', value: 0 }, chat: { what: '', value: 0 } };
  const note = (door: keyof typeof worst, what: string, value: number) => {
    if (value > worst[door].value) worst[door] = { what: `The worst message to ${door}: ${what}`, value };
  };

  const { id: room } = await ask('POST', '/meet/rooms', {});
  const call = async () => {
    const { livekitUrl, token }: MeetJoinResult = await ask('POST', '/meet/join', { room });
    return `${livekitUrl}/rtc?access_token=${token}`;
  };
  await flood(await call(), [], []); // The libraries for calls load once.
  for (const [what, messages] of Object.entries(ofCalls)) note('calls', what, await flood(await call(), [], messages));

  const token = headersOf(server).authorization.replace('Bearer ', '');
  const [{ id: spaceId }] = await ask('GET', '/chat/spaces');
  const channel = `${server.origin.replace('http', 'ws')}/api/v1/chat/socket.io/?EIO=4&transport=websocket`;
  for (const [what, messages] of Object.entries(ofChat(spaceId, token)))
    note('chat', what, await flood(channel, [`40{"token":"${token}"}`], messages));
  await server.stop();
  return Object.values(worst);
}
