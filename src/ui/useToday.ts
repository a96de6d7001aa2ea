import { useSyncExternalStore } from 'react';

import { onForeground } from '@/platform/onForeground';
import { daysBetween } from '@/shared/days';
import { MINUTE } from '@/shared/durations';

const EVERY = 15_000;
const listeners = new Set<() => void>();
let today = new Date();

/** The same date until another day has begun. */
function present() {
  const now = new Date();
  if (daysBetween(today, now) !== 0) today = now;
  return today;
}

const tell = () => {
  for (const listener of listeners) listener();
};

let stop = () => {};

/** One look at the clock serves all who listen. */
function follow(listener: () => void) {
  if (listeners.size === 0) {
    const timer = setInterval(tell, EVERY);
    const leave = onForeground(tell);
    stop = () => {
      clearInterval(timer);
      leave();
    };
  }
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stop();
  };
}

/**
 * The day that it is where the phone is, also when the app stays open over midnight. Whatever says "today" or counts
 * days takes it from here: nothing else has changed in a row, so it would not be drawn anew.
 */
export const useToday = () => useSyncExternalStore(follow, present);

/** The begun minute, for what goes by the clock. */
export const useMinute = () => useSyncExternalStore(follow, () => Math.floor(Date.now() / MINUTE) * MINUTE);
