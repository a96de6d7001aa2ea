import { useState } from 'react';

const REFUSAL =
  'Somebody else has changed this text meanwhile. To read theirs, copy yours and open the page again. To replace theirs, save again.';

/**
 * For a text that two people may write at once (optimistic locking): it knows what stood there when this person began
 * to change it, and refuses once to replace what they have not seen.
 */
export function useOthersText(stored: string, isChanged: boolean) {
  const [seen, setSeen] = useState(stored);
  if (!isChanged && seen !== stored) setSeen(stored);
  return {
    check: (now: string, own: string) => {
      if (now === seen || now === own) return;
      setSeen(now);
      throw new Error(REFUSAL);
    },
    /** What has been saved is known to the person who wrote it. */
    saved: setSeen,
  };
}
