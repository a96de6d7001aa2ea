import { now } from './clock';
import type { Org, Store } from './store';

type Work = (org: Org, data: never) => void;
const works = new Map<string, Work>();
const HOUR = 3_600_000;

/** Says how a job is done that `org.schedule` has put on the list under this name. */
export const onDue = <Data extends object>(job: string, work: (org: Org, data: Data) => void) =>
  void works.set(job, work as Work);

/** Does the jobs whose time has come, each in a transaction of its own. One that fails is tried again in an hour. */
export function doDueJobs(store: Store) {
  for (const job of store.dueJobs(now())) {
    try {
      store.transaction(() => {
        works.get(job.name)?.(job.org, job.data as never);
        store.postpone(job, null);
      });
    } catch (failure) {
      console.error(failure);
      store.postpone(job, new Date(now().getTime() + HOUR));
    }
  }
}
