import type { Duplex } from 'node:stream';

import type { FastifyInstance } from 'fastify';

/** The beginnings of the addresses at which services of this server take WebSockets. */
const taken = new Set<string>();

export const takeSockets = (address: string) => void taken.add(address);

/** Refuses a WebSocket and closes its connection. */
export const refuseSocket = (socket: Duplex, status: '401 Unauthorized' | '404 Not Found') =>
  void socket.end(`HTTP/1.1 ${status}\r\n\r\n`, () => socket.destroy());

/** Refuses WebSockets that no service takes: they would hold their connections for ever. */
export function guardSockets({ server }: FastifyInstance) {
  server.on('upgrade', ({ url = '' }, socket) => {
    // A phone that loses its network in that moment would otherwise take the server with it.
    socket.on('error', () => socket.destroy());
    if (![...taken].some((address) => url.startsWith(address))) refuseSocket(socket, '404 Not Found');
  });
}
