import { randomUUID } from 'node:crypto';

import type { FastifyReply, FastifyRequest } from 'fastify';

import { sessionOf, tokenOf } from './session';
import type { Store } from './store';

/** A name for each request, by which whoever keeps the server finds it in the log. */
export const nameRequest = () => randomUUID().slice(0, 8);

/** The organisation that a request came from, where that can be told: the store itself may be what has failed. */
function orgOf(store: Store, request: FastifyRequest) {
  try {
    return sessionOf(store, tokenOf(request))?.orgId;
  } catch {
    return undefined;
  }
}

/** Notes a request in which the server has failed. Of a visitor's address only the pattern: it may hold the key to a page. */
export function noteMistake(store: Store, request: FastifyRequest, reply: FastifyReply, failure: Error) {
  const { id, method, url, routeOptions } = request;
  const org = orgOf(store, request);
  const path = org ? url.split('?')[0] : routeOptions.url;
  reply.header('x-request-id', id);
  console.error(
    `${new Date().toISOString()} ${method} ${path}, request ${id}, organisation ${org ?? 'unknown'}:`,
    failure,
  );
}
