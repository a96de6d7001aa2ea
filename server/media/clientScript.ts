import { createReadStream } from 'node:fs';

import type { FastifyInstance } from 'fastify';

import { LIVEKIT_CLIENT } from '@/shared';

const SCRIPT = new URL('livekit-client.umd.js', import.meta.resolve('livekit-client'));

/** Hands out the script with which clients join a call. Its address names its version, so nobody asks for it twice. */
export const offerClientScript = (app: FastifyInstance) =>
  app.get(LIVEKIT_CLIENT.path, (_request, reply) =>
    reply
      .type('text/javascript')
      .headers({ 'access-control-allow-origin': '*', 'cache-control': 'public, max-age=31536000, immutable' })
      .send(createReadStream(SCRIPT)),
  );
