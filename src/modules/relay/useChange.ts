import { useAction } from '@/ui/loading/useAction';

/** Changes something of a list on the server, then loads the list again. A failure is told in a dialogue. */
export const useChange = (reload: () => Promise<unknown>) =>
  useAction(
    async (_failed: string, act: () => Promise<unknown>) => {
      await act();
      await reload();
    },
    undefined,
    { alert: (failed) => failed },
  );
