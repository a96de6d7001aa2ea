import { promisify } from 'node:util';
import { constants, gzip } from 'node:zlib';

import type { onSendAsyncHookHandler } from 'fastify';

const pack = promisify(gzip);

/** Packing a shorter answer takes more time than it saves. */
const LONG = 50_000;

/** Compresses long answers: to a phone, thousands of orders weigh a tenth. This happens beside the server's own thread. */
export const packLong: onSendAsyncHookHandler<unknown> = async ({ headers }, reply, answer) => {
  const isLong = (typeof answer === 'string' || Buffer.isBuffer(answer)) && answer.length > LONG;
  const isJson = String(reply.getHeader('content-type')).startsWith('application/json');
  if (!isLong || !isJson || !headers['accept-encoding']?.includes('gzip')) return answer;
  reply.header('content-encoding', 'gzip').removeHeader('content-length');
  return pack(answer, { level: constants.Z_BEST_SPEED });
};
