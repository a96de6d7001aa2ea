import { useNavigation } from '@react-navigation/native';

import { useAskFirst } from '@/ui/dialogs/useAskFirst';

import { useChatStore } from '../store/chat.store';

/** Asks before the page closes or the person signs out while messages are begun: these wait within the app alone. */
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
