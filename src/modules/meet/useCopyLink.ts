import { useAction } from '@/ui/loading/useAction';
import { useCopy } from '@/ui/useCopy';

/** Copies the link to a meeting, or says that this device refuses. */
export function useCopyLink(forgetAfter?: number) {
  const { copied, copy } = useCopy(forgetAfter);
  const copying = useAction(copy, 'Give people the code of the meeting instead.', { alert: 'Could not copy' });
  return { copied, copy: copying.run };
}
