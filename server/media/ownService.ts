import { WebSocketServer } from 'ws';

import { refuseSocket, takeSockets } from '../core/sockets';
import type { MediaService } from './service';
import { readTicket } from './tickets';

/** The longest message, in bytes. It describes all that somebody sends. */
export const LONGEST_MESSAGE = 300_000;

/** The part that deals with sound and pictures. It weighs more than the rest of the server, so it loads with the first call. */
let calls: typeof import('./calls') | undefined;

/** Loads the libraries one after the other, so that everybody else has their turn in between. */
async function load() {
  await import('@livekit/protocol');
  await import('werift');
  await import('libopus-wasm');
  calls = await import('./calls');
  return import('./line');
}

/** Carries the calls of a handful of people. It listens on the server's port. */
export const ownService: MediaService = {
  open: (app, hear, mayEnter) => {
    const sockets = new WebSocketServer({ noServer: true, maxPayload: LONGEST_MESSAGE });
    const hangUps = new Set<() => void>();
    app.addHook('preClose', async () => {
      sockets.close();
      for (const hangUp of hangUps) hangUp();
    });
    const admit = (url = '') => {
      const ticket = readTicket(new URL(url, 'http://localhost').searchParams.get('access_token') ?? '');
      return ticket && mayEnter(ticket) ? ticket : undefined;
    };
    takeSockets('/rtc?');
    app.server.on('upgrade', async (request, socket, head) => {
      if (!request.url?.startsWith('/rtc?')) return;
      const ticket = admit(request.url);
      if (!ticket) return refuseSocket(socket, '401 Unauthorized');
      const { answer, askToCallAgain } = await load();
      const isLostLine = request.url.includes('&reconnect=');
      sockets.handleUpgrade(request, socket, head, (channel) => {
        if (isLostLine) return askToCallAgain(channel);
        const hangUp = answer(channel, ticket, hear);
        hangUps.add(hangUp);
        channel.on('close', () => hangUps.delete(hangUp));
      });
    });
    // Clients that get no line ask here whether it makes sense to try again.
    app.get('/rtc/validate', ({ url }, reply) =>
      admit(url) ? 'success' : reply.code(401).send('Join this meeting again.'),
    );
  },
  address: (origin) => origin.replace(/^http/, 'ws'),
  isReachable: () => true,
  mute: (...who) => calls?.mute(...who),
  remove: (...who) => calls?.remove(...who),
  end: (call) => calls?.end(call),
  record: (...film) => {
    const stop = import('./calls').then(({ recordCall }) => recordCall(...film));
    return async () => (await stop)();
  },
  finish: async (path, start) => (await import('./recording')).finish(path, start),
};
