import type { FastifyInstance } from 'fastify';

import { refuse } from './refusals';
import type { Store } from './store';
import { keptSecret } from './tokens';

const IS_LOCAL = /^(::1|(::ffff:)?127\.[\d.]+)$/;
export const isLocalHost = (address: string) => /^https?:\/\/(localhost|127\.[\d.]+|\[::1\])(:\d+)?$/.test(address);

/**
 * Lets only this machine in, for pages that stand in for the outside world. The address must be local too, since any
 * page can have its own name lead here (DNS rebinding). A server that listens at one address alone is reached by that
 * address, from its own machine as well.
 */
export function admitThisMachine({ ip, origin }: { ip: string; origin: string }) {
  const { HOST } = process.env;
  const isHere = (IS_LOCAL.test(ip) && isLocalHost(origin)) || (ip === HOST && new URL(origin).hostname === HOST);
  if (!isHere) refuse(403, 'This page opens on the machine of the server alone.');
}

/**
 * The key that opens these pages, for whoever has read it where the server was started. It stays the same, so that a
 * browser opens them again.
 */
export const keyToPages = (store: Store) => keptSecret(store.org(''), 'key-to-pages');

/**
 * Behind a proxy on this machine, everybody can look like somebody who sits at it. So whoever opens these pages for the
 * first time shows the key. The browser keeps it in the name of a cookie: other servers on this machine have their own.
 */
export function lockPages(app: FastifyInstance, key: string) {
  app.addHook('onRequest', async ({ routeOptions, query, headers }, reply) => {
    if (!/^\/(outbox|dns)\b/.test(routeOptions.url ?? '') || headers.cookie?.includes(key)) return;
    if (Object(query).key !== key) refuse(403, 'This page opens with the address that the server prints at its start.');
    reply.header('set-cookie', `${key}=1; Path=/; Max-Age=31536000; HttpOnly; SameSite=Lax`);
  });
}
