import type { Duplex } from 'node:stream';

import type { FastifyInstance } from 'fastify';

/** How the addresses begin at which services of this server take WebSockets. */
const taken = new Set<string>();

export const takeSockets = (address: string) => void taken.add(address);

/** Answers a request for a WebSocket that nobody gets, and lets go of its line. */
export const refuseSocket = (socket: Duplex, status: '401 Unauthorized' | '404 Not Found') =>
  void socket.end(`HTTP/1.1 ${status}\r\n\r\n`, () => socket.destroy());

/** Watches over what opens WebSockets: a request that no service takes would hold its line for ever. */
export function guardSockets({ server }: FastifyInstance) {
  server.on('upgrade', ({ url = '' }, socket) => {
    // A phone that loses its network in that moment would otherwise take the server with it.
    socket.on('error', () => socket.destroy());
    if (![...taken].some((address) => url.startsWith(address))) refuseSocket(socket, '404 Not Found');
  });
}
