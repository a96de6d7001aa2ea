import { useState } from 'react';

/** Short feedback: what a button says of its last success, such as "Copied!": for a while, or until it says something else. */
export function useSaid<What>(forgetAfter?: number) {
  const [said, setSaid] = useState<{ what: What } | null>(null);
  const say = (what: What) => {
    const news = { what }; // The same may have been said again meanwhile.
    setSaid(news);
    if (forgetAfter) setTimeout(() => setSaid((last) => (last === news ? null : last)), forgetAfter);
  };
  return [said?.what ?? null, say] as const;
}
