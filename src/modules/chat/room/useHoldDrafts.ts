import { useNavigation } from '@react-navigation/native';

import { useAskFirst } from '@/ui/useAskFirst';

import { useChatStore } from '../store/chat.store';

/** Messages that are begun wait within the app, but no longer than the page is open. Who signs out sees the last one. */
export function useHoldDrafts() {
  const navigation = useNavigation();
  const spaceId = useChatStore(({ spaces, drafts, draftFiles }) =>
    // In a space that the person has left, nothing can be sent any more.
    Object.keys({ ...draftFiles, ...drafts }).findLast(
      (id) =>
        (drafts[id]?.trim() || draftFiles[id]?.length) && spaces.some((space) => space.id === id && !space.archived),
    ),
  );
  useAskFirst(spaceId !== undefined, {
    show: () =>
      navigation.navigate('chat', {
        screen: 'ChatRoom',
        params: { spaceId: spaceId ?? '', title: '' },
        initial: false,
        pop: true,
      }),
  });
}
