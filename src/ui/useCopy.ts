import { useState } from 'react';

import { copyText } from '@/platform/clipboard';

/** Copies texts and remembers which one came last, so that its button can say so. Fails where the device refuses. */
export function useCopy(forgetAfter?: number) {
  const [copied, setCopied] = useState<string | null>(null);
  return {
    copied,
    copy: async (text: string) => {
      if (!(await copyText(text))) throw new Error();
      setCopied(text);
      if (forgetAfter) setTimeout(() => setCopied((last) => (last === text ? null : last)), forgetAfter);
    },
  };
}
