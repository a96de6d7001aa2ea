import { HOUR } from '@/shared/basics/durations';

import { fromNow, now } from './clock';
import { diskTrouble } from './diskTrouble';
import { fairTurns } from './fairTurns';
import { Refusal } from './refusals';
import type { Job, Org, Store } from './store';
import { turn } from './turns';

type Work = (org: Org, data: never) => void;
const works = new Map<string, Work>();

/** Says how a job is done that `org.schedule` has put on the list under this name. */
export const onDue = <Data extends object>(job: string, work: (org: Org, data: Data) => void) =>
  void works.set(job, work as Work);

/** The names of jobs that another version has left and this one does not know. They are kept. */
export const unknownJobs = (store: Store) => store.jobNames().filter((name) => !works.has(name));

/** Whether a failure, such as a full disk, stops all jobs. A damaged record stops its own job alone. */
const concernsAll = (failure: unknown) => (diskTrouble(failure)?.status ?? 500) > 500;

/**
 * Does a job in a transaction of its own. One that fails or that nobody knows is tried again in an hour; when the disk
 * fails, all are, in the next round.
 */
function doJob(store: Store, job: Job) {
  const work = works.get(job.name);
  if (!work) return store.postpone(job, fromNow(HOUR));
  try {
    store.transaction(() => {
      work(job.org, job.data as never);
      store.postpone(job, null);
    });
  } catch (failure) {
    if (concernsAll(failure)) throw failure;
    console.error(failure);
    store.postpone(job, fromNow(HOUR));
  }
}

/** Does something with many, at the end of a request: with the first of them at once, and with the others soon, some at a time. */
export function someAtATime<About, Item>(
  job: string,
  most: number,
  work: (org: Org, about: About, items: Item[]) => unknown,
) {
  onDue<{ about: About; items: Item[] }>(job, (org, { about, items }) => void work(org, about, items));
  return (org: Org, about: About, all: Item[]) => {
    work(org, about, all.slice(0, most));
    for (let first = most; first < all.length; first += most)
      org.schedule(job, now(), { about, items: all.slice(first, first + most) });
  };
}

type Who = { store: Store; org: Org; user: { id: string } };

const HALF_DONE = 'Part of it is done already. Ask again for the rest: nothing comes twice.';

/**
 * Does what one person asks for and what takes long: in steps, each a transaction of its own and a turn of theirs. The
 * first step only looks. What is done stays done when a later one fails.
 */
export async function inSteps<Result>({ store, org, user }: Who, work: Generator<void, Result>): Promise<Result> {
  for (let done = 0; ; done++) {
    await turn({ orgId: org.id, id: user.id });
    try {
      const step = store.transaction(() => work.next());
      if (step.done) return step.value;
    } catch (failure) {
      const reason = failure instanceof Refusal ? failure : diskTrouble(failure);
      throw reason && done > 1 ? new Refusal(reason.status, `${reason.message} ${HALF_DONE}`) : failure;
    }
  }
}

/** The long work of each organisation, one at a time. */
const lines = new Map<string, ReturnType<typeof fairTurns>>();

/**
 * Does long work in steps, and no two of one organisation at once. A second try waits for the first, and so does a
 * colleague with the same table: each goes on from what the other has done. People come by turns.
 */
export function inTurn<Result>(who: Who, work: Generator<void, Result>) {
  const line = lines.get(who.org.id) ?? fairTurns({ atOnce: 1, each: 1 });
  lines.set(who.org.id, line);
  return line(who.user.id, () => inSteps(who, work));
}

/** Does the jobs whose time has come. */
export function doDueJobs(store: Store) {
  for (const job of store.dueJobs(now())) doJob(store, job);
}

/**
 * Does the jobs whose time has come, in a server with people: after days off thousands are due, and others have their
 * turn after each.
 */
export async function doDueJobsInTurn(store: Store) {
  for (;;) {
    await turn({ orgId: 'jobs', id: '' });
    const [job] = store.dueJobs(now(), 1);
    if (!job) return;
    doJob(store, job);
  }
}
