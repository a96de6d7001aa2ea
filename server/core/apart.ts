import { type ChildProcess, fork } from 'node:child_process';
import type { Socket } from 'node:net';
import { fileURLToPath } from 'node:url';

import { fairTurns } from './fairTurns';
import { type Refusal, refuse } from './refusals';

/** What one piece of work may take: so many milliseconds, and so many MB of memory. */
const [MOST_TIME, MOST_MEMORY] = [20_000, 1024];
/** Two pieces of work for one person at most, so that others find a free worker while somebody opens a hundred files. */
const inFairTurn = fairTurns({ atOnce: 3, each: 2 });
/** An idle worker waits so long for the next piece of work, since a new process takes a second to begin. */
const PATIENCE = 60_000;

export type Task = { module: string; name: string; input: unknown };
export type Outcome = { result?: unknown; refusal?: Pick<Refusal, 'status' | 'message'>; failure?: unknown };

const TOO_LARGE: Outcome = { refusal: { status: 413, message: 'This file is too large to open here.' } };
/** Nobody can tell whether the work or the machine was to blame, so a second try may come to its end. */
const NOT_IN_TIME: Outcome = {
  refusal: { status: 503, message: 'The server could not read this in time. Try again later, or with a smaller file.' },
};

/** The workers that have nothing to do. */
const idle = new Set<ChildProcess>();

function begin() {
  const worker = fork(fileURLToPath(new URL('./apartWorker.ts', import.meta.url)), {
    execArgv: ['--import', import.meta.resolve('tsx'), `--max-old-space-size=${MOST_MEMORY}`],
    serialization: 'advanced',
    stdio: ['ignore', 'inherit', 'pipe', 'ipc'],
  });
  const complaints = worker.stderr as Socket | null;
  // A process that is out of memory writes much, and the reason in one line of it.
  complaints?.on('data', (text) => {
    const [reason] = String(text).match(/^.*error\b.*: .*/im) ?? [];
    if (reason) console.error(reason);
  });
  complaints?.unref();
  worker.channel?.unref();
  worker.on('error', console.error); // A process may fail to start, such as when there is no room for another one.
  // The server ends the worker at its own end.
  const end = () => worker.kill('SIGKILL');
  process.once('exit', end);
  worker.once('exit', () => {
    process.off('exit', end);
    idle.delete(worker);
  });
  return worker;
}

/** Keeps a worker for the next piece of work. A timer holds all that is known where it is set, so it is set apart from the last one. */
function keepIdle(worker: ChildProcess) {
  idle.add(worker);
  setTimeout(() => idle.delete(worker) && worker.kill(), PATIENCE).unref();
}

function takeIdle() {
  const [worker] = idle;
  if (worker) idle.delete(worker);
  return worker;
}

const give = (worker: ChildProcess, task: Task) =>
  new Promise<Outcome>((resolve) => {
    worker.ref(); // Only a busy worker keeps the server from ending.
    const limit = setTimeout(() => worker.kill('SIGKILL'), MOST_TIME);
    const finish = (outcome: Outcome) => {
      clearTimeout(limit);
      worker.unref();
      worker.removeAllListeners('message').off('exit', breakOff).off('error', breakOff);
      resolve(outcome);
    };
    const breakOff = (...reason: unknown[]) => {
      console.error(`“${task.name}” was broken off:`, ...reason);
      finish(reason.includes('SIGABRT') ? TOO_LARGE : NOT_IN_TIME); // A process that is out of memory aborts.
    };
    worker.once('exit', breakOff).once('error', breakOff);
    // The loader of TypeScript sends messages on the same channel.
    worker.on('message', (message: { outcome?: Outcome }) => {
      if (!message.outcome) return;
      keepIdle(worker);
      finish(message.outcome);
    });
    worker.send(task);
  });

/**
 * Runs a function in a process beside the server, for what may take long or eat up all memory, such as reading a file
 * that anybody may have made. A thread would not do: out of memory, it ends the whole server. The module is the one
 * that exports the function, which takes and gives plain data. Whoever asks for much waits longest, where it is known
 * who asks.
 */
export const apart =
  <Input, Result>(module: URL, { name }: (input: Input) => Result) =>
  async (input: Input, who = name) => {
    const task = { module: module.href, name, input };
    const { result, refusal, failure } = await inFairTurn(who, () => give(takeIdle() ?? begin(), task));
    if (refusal) refuse(refusal.status, refusal.message);
    if (failure) throw failure;
    return result as Awaited<Result>;
  };
