import type { Org } from './store';

type Listener = (event: string, message: unknown) => void;

const listeners = new Map<string, Set<Listener>>();

/** Calls the listener with what a person is told while they are connected. Gives the function that ends it. */
export function listen(userId: string, listener: Listener) {
  const theirs = listeners.get(userId) ?? new Set();
  listeners.set(userId, theirs.add(listener));
  return () => {
    theirs.delete(listener);
    if (theirs.size === 0) listeners.delete(userId);
  };
}

/** Tells people something as soon as the request has succeeded. Each may hear it in a form of their own. */
export function tell(org: Org, userIds: string[], event: string, message: (userId: string) => unknown) {
  const connected = userIds.filter((userId) => listeners.has(userId));
  if (connected.length === 0) return;
  const messages = connected.map((userId) => [userId, message(userId)] as const);
  org.afterwards(() => {
    for (const [userId, content] of messages)
      for (const listener of listeners.get(userId) ?? []) listener(event, content);
  });
}
