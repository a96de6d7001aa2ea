import { useState } from 'react';

/** Short feedback: what a button says of its last success, such as "Copied!": for a while, or until it says something else. */
export function useSaid<What>(forgetAfter?: number) {
  const [said, setSaid] = useState<What | null>(null);
  const say = (what: What) => {
    setSaid(what);
    if (forgetAfter) setTimeout(() => setSaid((last) => (last === what ? null : last)), forgetAfter);
  };
  return [said, say] as const;
}
