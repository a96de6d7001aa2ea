import { afterAll, beforeEach } from 'vitest';

import { passTime } from '../core/clock';
import { clearRateLimits } from '../core/rateLimit';
import { startServer } from './server';

/** A server for the tests of one file. Each test finds it, and the time of day, as the first one did. */
export async function testServer() {
  const server = await startServer();
  let goBack: (() => void) | undefined;
  beforeEach(() => {
    passTime();
    clearRateLimits();
    if (goBack) goBack();
    else goBack = server.remember();
  });
  afterAll(server.stop);
  return server;
}
