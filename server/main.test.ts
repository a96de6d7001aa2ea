/*
 * Runs the real program in processes of its own and checks how it starts: after a kill, beside a
 * server that runs already, with bad settings and on a taken port. Each test gets an empty
 * temporary folder as the working directory, where the program keeps its data. What the process
 * prints is collected, and the tests wait for a text in it.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { signIn } from './testing/client';
import type { TestServer } from './testing/server';

let folder = '';
let started: ChildProcess[] = [];
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'quorvane-'));
  started = [];
});
afterEach(() => {
  // Servers are killed before their folder is deleted, so that none goes on writing there.
  for (const server of started) server.kill('SIGKILL');
  rmSync(folder, { recursive: true });
});

async function freePort() {
  // Port 0 lets the system pick a free one. The probe is closed again so that the program can take
  // that number.
  const probe = createServer().listen(0);
  await once(probe, 'listening');
  const { port } = probe.address() as { port: number };
  probe.close();
  return port;
}

/** Starts the program as people do, with data of its own. */
function start(port: number, ...options: string[]) {
  // The process works in the temporary folder, so the paths to the loader, the program and its
  // tsconfig have to be absolute.
  const server = spawn(
    process.execPath,
    ['--import', import.meta.resolve('tsx'), resolve('server/main.ts'), ...options],
    {
      cwd: folder,
      env: { ...process.env, PORT: String(port), TSX_TSCONFIG_PATH: resolve('tsconfig.json') },
    },
  );
  started.push(server);
  const said = vi.fn();
  for (const stream of [server.stdout, server.stderr]) stream.on('data', (text) => said(String(text)));
  return {
    server,
    // The pieces are joined before the search, since a line may arrive in several of them.
    hears: (text: string) => vi.waitFor(() => expect(said.mock.calls.join('')).toContain(text), 60_000),
  };
}

test('a first start that is killed halfway spoils nothing, and no second server touches the data of the first', async () => {
  const port = await freePort();
  const { server: first } = start(port);
  // statSync throws until the file exists, and waitFor then tries again. Once the log holds bytes,
  // the database is being written, and the kill comes in the midst of the first start.
  await vi.waitFor(() => expect(statSync(join(folder, 'data/quorvane.db-wal')).size).toBeGreaterThan(0), 60_000);
  first.kill('SIGKILL');
  await once(first, 'exit');
  // Stands for an upload that was cut off; the next start has to clear it away.
  const arriving = join(folder, 'data/files/arriving');
  mkdirSync(arriving, { recursive: true });
  writeFileSync(join(arriving, 'upload'), 'half a');

  await start(port).hears('Quorvane is at');
  expect(existsSync(arriving)).toBe(false);
  // The port is another one, so only the shared data folder can make this start fail. Signing in
  // afterwards shows that the running server still works, in spite of "--fresh".
  await start(await freePort(), '--build', '--fresh').hears('Quorvane runs already');
  await signIn({ origin: `http://localhost:${port}` } as TestServer);
}, 120_000);

test('a setting that leads nowhere is named before anything begins', async () => {
  await start(0).hears('PORT is “0”');
  // start() copies process.env when it is called, so the stub has to be set before it.
  vi.stubEnv('QUORVANE_ADDRESS', 'suite.example.com');
  await start(4000).hears('QUORVANE_ADDRESS is “suite.example.com”');
  vi.unstubAllEnvs();
}, 120_000);

test('a port that is taken is named before the app is built', async () => {
  const other = createServer().listen(0, '127.0.0.1');
  await once(other, 'listening');
  const { port } = other.address() as { port: number };
  await start(port, '--build').hears(`Port ${port} is taken.`);
  other.close();
}, 120_000);
