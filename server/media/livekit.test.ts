import type { AddressInfo } from 'node:net';

import fastify from 'fastify';
import { afterAll, expect, test, vi } from 'vitest';

import { livekitService } from './livekit';

const app = fastify();
const server = fastify();
afterAll(() => Promise.all([app.close(), server.close()]));
const people = [
  {
    sid: 'PA_1',
    identity: 'nora',
    name: 'Nora',
    metadata: 'her session',
    tracks: [{ sid: 'TR_1' }, { sid: 'TR_2', type: 'VIDEO' }],
  },
];
const orders: unknown[] = [];
const room = '/twirp/livekit.RoomService';
app.post(`${room}/ListRooms`, async () => ({ rooms: people.length > 0 ? [{ name: 'abc' }] : [] }));
app.post(`${room}/ListParticipants`, async () => ({ participants: people }));
app.post(`${room}/:order`, async ({ params, body, headers }) => {
  expect(headers.authorization).toMatch(/^Bearer .+\..+\..+$/);
  orders.push([(params as { order: string }).order, body]);
  return {};
});
await app.listen({ port: 0 });

test('a LiveKit server elsewhere is asked who is in a call, and told what hosts want', async () => {
  const service = livekitService(`ws://localhost:${(app.server.address() as AddressInfo).port}`);
  const hear = vi.fn();
  service.open(server, hear, () => true);
  const arrival = expect.objectContaining({ identity: 'nora', sessionId: 'her session', isIn: true });
  await expect.poll(() => hear).toHaveBeenCalledWith(arrival);
  await expect.poll(() => service.isReachable()).toBe(true);

  service.mute('abc', (identity) => identity === 'nora');
  service.end('abc');
  await expect.poll(() => orders).toHaveLength(2);
  expect(orders).toContainEqual(['DeleteRoom', { room: 'abc' }]);
  expect(orders).toContainEqual([
    'MutePublishedTrack',
    { room: 'abc', identity: 'nora', track_sid: 'TR_1', muted: true },
  ]);
});
