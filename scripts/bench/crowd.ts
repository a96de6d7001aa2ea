import { fork } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { request } from 'node:http';
import { fileURLToPath } from 'node:url';

export type Sent = { address: string; method: string; headers: Record<string, string>; body?: Buffer };

const AT_ONCE = 100;

/** Sends a request a hundred times at once, from a process beside the server: to send it is none of the server's work. */
export async function sendManyTimes(sent: Sent) {
  const sender = fork(fileURLToPath(import.meta.url), {
    execArgv: ['--import', import.meta.resolve('tsx')],
    serialization: 'advanced',
  });
  await once(sender, 'message');
  sender.send(sent);
  await once(sender, 'exit');
}

const send = ({ address, method, headers, body }: Sent) =>
  new Promise((resolve) =>
    request(address, { method, headers: { ...headers, 'idempotency-key': randomUUID() } }, (answer) => answer.resume())
      .on('close', resolve)
      .on('error', resolve) // Whoever sends too much is cut off.
      .end(body),
  );

if (process.argv[1] === fileURLToPath(import.meta.url) && process.send) {
  process.once('message', async (sent: Sent) => {
    await Promise.all(Array.from({ length: AT_ONCE }, () => send(sent)));
    process.disconnect();
  });
  process.send('ready');
}
