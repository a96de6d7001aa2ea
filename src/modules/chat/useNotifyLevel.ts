import { getApiErrorMessage } from '@/api/errors';
import type { ChatSpace } from '@/shared/chat';
import { alert } from '@/ui/dialogs';
import { useAction } from '@/ui/useAction';
import { nextNotify } from './format';
import { useChatStore } from './store/chat.store';

/** Steps from one level of notification to the next. */
export function useNotifyLevel(space?: ChatSpace) {
  const setNotify = useChatStore((s) => s.setNotify);
  const { run, running } = useAction(async ({ id, notifyLevel }: ChatSpace) => {
    try {
      await setNotify(id, nextNotify(notifyLevel));
    } catch (failure) {
      alert('Notifications', getApiErrorMessage(failure, 'Could not update notifications.'));
    }
  }, '');
  return { running, cycle: () => space && run(space) };
}
