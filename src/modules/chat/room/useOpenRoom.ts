import { useFocusEffect } from '@react-navigation/native';
import { useEffect } from 'react';

import { onForeground } from '@/platform/onForeground';

import { useChatStore } from '../store/chat.store';
import { isUnsent } from '../store/merge';
import { useDirectory } from '../useDirectory';

const chat = useChatStore.getState;

/** Marks messages as read that came while another screen lay over the room. */
function readNews(spaceId: string) {
  if (chat().newsDue[spaceId]) return void chat().loadMessages(spaceId, { reset: false });
  const unread = chat().spaces.find(({ id }) => id === spaceId)?.unread;
  const newest = chat().messagesBySpace[spaceId]?.findLast((message) => !isUnsent(message));
  if (unread && newest) void chat().markRead(spaceId, newest.id);
}

/** While a room is in front, its messages count as read. */
export function useOpenRoom(spaceId: string) {
  useFocusEffect(() => {
    chat().setActiveSpace(spaceId);
    readNews(spaceId);
    // The connection may have died without a word while the person was away.
    const stop = onForeground(() => chat().loadMessages(spaceId, { reset: false }));
    return () => {
      stop();
      // Another room may be in front by now.
      if (chat().activeSpaceId === spaceId) chat().setActiveSpace(null);
    };
  });
  useEffect(() => {
    void chat().loadMessages(spaceId, { reset: true });
  }, [spaceId]);
  useDirectory();
}
