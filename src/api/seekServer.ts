import { isInFront, tellOnline } from '@/platform/onForeground';
import { MINUTE } from '@/shared/basics/durations';

import { API_URL } from './config';

const SHORTEST = 1000;
const LONGEST = 10_000;

let isSeeking = false;
let pause = SHORTEST;
let foundAt = 0;

/** Whether a proxy says that there is no server behind it, as it does while that starts anew. */
export const isAway = (status: number) => status >= 502 && status <= 504;

const answers = () =>
  fetch(`${API_URL}/auth/me`, { method: 'HEAD', signal: AbortSignal.timeout(LONGEST) }).then(
    ({ status }) => !isAway(status),
    () => false,
  );

/** Waits, and not as long as all others who have lost the server in the same moment. */
const wait = () => new Promise((done) => setTimeout(done, pause * (0.5 + Math.random())));

/**
 * Asks again and again, after a request has found no server, until there is one, so that the screens load what they lack.
 * Phones don't say when their network is back, and browsers say so a moment before it works. While nobody looks it ends:
 * whoever comes back loads everything anyway.
 */
export async function seekServer() {
  if (isSeeking) return;
  isSeeking = true;
  if (Date.now() - foundAt > 2 * Math.max(LONGEST, pause)) pause = SHORTEST;
  await wait();
  // Where the server is there and only some requests fail, as when it has too much to do, screens try less and less often.
  pause = Math.min(MINUTE, 2 * pause);
  while (isInFront() && !(await answers())) {
    pause = Math.min(LONGEST, pause);
    await wait();
    pause *= 2;
  }
  isSeeking = false;
  if (!isInFront()) return;
  foundAt = Date.now();
  tellOnline();
}
