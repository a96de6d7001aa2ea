import { sayAloud } from '@/platform/aloud/sayAloud';
import { copyText } from '@/platform/clipboard';

import { useSaid } from './loading/useSaid';

/** Copies texts and remembers the last one, so that its button can say so. It fails where the device refuses. */
export function useCopy(forgetAfter?: number) {
  const [copied, sayCopied] = useSaid<string>(forgetAfter);
  return {
    copied,
    copy: async (text: string) => {
      if (!(await copyText(text))) throw new Error();
      sayCopied(text);
      sayAloud('Copied');
    },
  };
}
