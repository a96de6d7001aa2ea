import { tellOnline } from '@/platform/onForeground';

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

/**
 * Asks again and again, after a request has found no server, until there is one, so that the screens load what they lack.
 * Phones don't say when their network is back, and browsers say so a moment before it works.
 */
export async function seekServer() {
  if (isSeeking) return;
  isSeeking = true;
  // Where only some requests get lost, screens try them less and less often.
  if (Date.now() - foundAt > 2 * LONGEST) pause = SHORTEST;
  do {
    await new Promise((done) => setTimeout(done, pause));
    pause = Math.min(LONGEST, 2 * pause);
  } while (!(await answers()));
  isSeeking = false;
  foundAt = Date.now();
  tellOnline();
}
