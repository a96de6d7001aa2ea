import { useState } from 'react';

/** Short feedback, such as "Copied!" on a button. It stays for a while, or until there is another one. */
export function useSaid<What>(forgetAfter?: number) {
  const [said, setSaid] = useState<{ what: What } | null>(null);
  const say = (what: What) => {
    const news = { what }; // Another call may have said the same meanwhile.
    setSaid(news);
    if (forgetAfter) setTimeout(() => setSaid((last) => (last === news ? null : last)), forgetAfter);
  };
  return [said?.what ?? null, say] as const;
}
