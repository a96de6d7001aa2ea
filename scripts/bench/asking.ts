import { randomUUID } from 'node:crypto';
import { request } from 'node:http';

import { grantAccess, openSession } from '../../server/core/session';
import { personAt } from '../../server/demo/people';
import type { TestServer } from '../../server/testing/server';

/** The headers that show who asks, made anew for each request. */
export const headersOf = ({ store, org }: TestServer, who?: string) => ({
  authorization: `Bearer ${grantAccess(store, openSession(store, personAt(org, who)))}`,
  'content-type': 'application/json',
  'idempotency-key': randomUUID(),
});

type Answer = { status: number; text: string };

export const send = (
  { origin }: TestServer,
  method: string,
  url: string,
  headers: Record<string, string>,
  body?: string | Buffer,
) =>
  new Promise<Answer>((resolve, reject) => {
    const asked = request(origin + url, { method, headers }, (answer) => {
      const parts: Buffer[] = [];
      answer.on('data', (part) => parts.push(part));
      answer.on('end', () => resolve({ status: answer.statusCode ?? 0, text: Buffer.concat(parts).toString() }));
    });
    asked.on('error', reject);
    asked.end(body);
  });

/** A small request, such as a colleague of the owner sends all the time. */
export function smallRequest(server: TestServer) {
  const colleague = headersOf(server, 'Theo');
  return () => send(server, 'GET', '/api/v1/auth/me', colleague);
}

/** What somebody sends who is not signed in. */
export const strangersRequest = (server: TestServer) => () =>
  send(server, 'GET', '/api/v1/auth/reset-password?token=x', {});

/** Does something, and gives how long the slowest small request of somebody else has taken meanwhile. */
export async function waitDuring<Result>(askSmall: () => Promise<unknown>, act: () => Promise<Result>) {
  let [longest, isOver] = [0, false];
  const asking = (async () => {
    while (!isOver) {
      const [since, before] = [performance.now(), process.cpuUsage()];
      await askSmall();
      const { user, system } = process.cpuUsage(before);
      // Other programs lengthen the elapsed time, and threads that hold up nobody the processor's: the shorter one
      // counts.
      longest = Math.max(longest, Math.min(performance.now() - since, (user + system) / 1000));
    }
  })();
  const result = await act().finally(() => {
    isOver = true;
  });
  await asking;
  return { longest, result };
}
