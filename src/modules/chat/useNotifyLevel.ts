import type { ChatSpace } from '@/shared/chat';
import { useAction } from '@/ui/loading/useAction';

import { nextNotify } from './format';
import { useChatStore } from './store/chat.store';

/** Steps from one level of notification to the next. */
export function useNotifyLevel(space?: ChatSpace) {
  const setNotify = useChatStore((s) => s.setNotify);
  const { run, running } = useAction(
    ({ id, notifyLevel }: ChatSpace) => setNotify(id, nextNotify(notifyLevel)),
    'Could not update notifications.',
    { alert: 'Notifications' },
  );
  return { running, cycle: () => space && run(space) };
}
