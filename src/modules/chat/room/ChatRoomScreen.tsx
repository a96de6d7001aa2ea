/*
 * Puts one chat room on screen. The space and its messages come from the chat store by the route's
 * spaceId, and the parts below get them as props. The list ref, the composer and the selection are
 * made here because several parts share them: the composer is given the function that scrolls the
 * list, and a selection swaps the pin banner for the selection bar and hides the quick reactions.
 */
import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffectEvent, useLayoutEffect, useRef } from 'react';

import { useIsSideways } from '@/ui/page/useIsSideways';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { bareName } from '../format';
import { BarLink, ChatPage } from '../kit';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { EMPTY_MESSAGES } from '../store/state';
import { useAbsence } from '../useAbsence';
import { useSpaceNames } from '../useSpaceNames';
import { Composer } from './Composer';
import { MessageList } from './MessageList';
import { QuickReactions } from './QuickReactions';
import { Closed, NewsLine, OnlyYou, PinBanner, RoomHead } from './RoomParts';
import { SelectionBar } from './SelectionBar';
import { useComposer } from './useComposer';
import { useOpenRoom } from './useOpenRoom';
import { useSelection } from './useSelection';

/**
 * Gives undefined when there is no state, so the result serves both as the reason to show and as
 * the test for a closed room.
 */
const whyClosed = (name: string, state?: 'archived' | 'removed' | 'disabled') =>
  state &&
  {
    archived: 'This channel is archived.',
    removed: `${name} no longer works here.`,
    disabled: `The account of ${name} is disabled.`,
  }[state];

export function ChatRoomScreen({ route, navigation }: ChatScreenProps<'ChatRoom'>) {
  const { spaceId, title } = route.params;
  useOpenRoom(spaceId);
  const space = useChatStore((s) => s.spaces.find(({ id }) => id === spaceId));
  // The shared empty array keeps the selector's result the same from read to read. A new [] here
  // would look like a change each time.
  const messages = useChatStore((s) => s.messagesBySpace[spaceId] ?? EMPTY_MESSAGES);
  const nameOf = useSpaceNames();
  // An entry of either true or false counts as loaded; only a missing one means that the room's
  // messages have not come yet.
  const isLoaded = useChatStore((s) => s.hasMore[spaceId] !== undefined);
  const absenceOf = useAbsence();
  // Until the space is in the store, the title from the route stands in, and an empty title
  // becomes 'Chat'.
  const name = bareName(space ? nameOf(space) : title || 'Chat');

  // Archived goes before absence, so an archived space gives that reason whatever absenceOf would
  // say.
  const closed = space && whyClosed(name, space.archived ? 'archived' : absenceOf(space));

  const isSideways = useIsSideways();
  const list = useRef<LegendListRef>(null);
  // The ref is empty while MessageList shows its spinner or error, and may become so before the
  // frame comes, hence the optional call.
  const showNewest = () => requestAnimationFrame(() => list.current?.scrollToEnd({ animated: true }));
  // As an effect event it can be called from the effect without being a dependency. The isAtEnd
  // test leaves a person who is reading older messages where they are.
  const stayAtEnd = useEffectEvent(() => list.current?.getState().isAtEnd && showNewest());
  // When the head comes back, the list is lower, and its newest message would be under the edge.
  useLayoutEffect(() => {
    if (!isSideways) stayAtEnd();
  }, [isSideways]);
  const composer = useComposer(spaceId, showNewest);
  // Whoever is not in the room, or finds it closed, can't write there, but what they have begun stays at hand.
  const canWrite = composer.canSend || (!closed && (space !== undefined || isLoaded));
  const selection = useSelection(messages);
  useSystemBack(selection.messages.length > 0, selection.clear);

  // Serves both the About link and the "Add people" button of OnlyYou.
  const openInfo = () => navigation.navigate('ChatInfo', { spaceId, title: name });
  const forward = (messageIds: string[]) => navigation.navigate('ChatForward', { spaceId, messageIds });

  return (
    <ChatPage title={name} right={<BarLink title="About" testID="chat-about" onPress={openInfo} />}>
      {!isSideways && <RoomHead space={space} />}
      {space?.kind === 'channel' && space.memberCount <= 1 && !closed && <OnlyYou onAdd={openInfo} />}
      {selection.messages.length > 0 ? (
        <SelectionBar selection={selection} composer={composer} onForward={forward} />
      ) : (
        <PinBanner spaceId={spaceId} />
      )}
      <MessageList
        ref={list}
        spaceId={spaceId}
        messages={messages}
        isChannel={space?.kind === 'channel'}
        selection={selection}
      />
      {!isSideways && space?.kind !== 'channel' && (
        <QuickReactions
          message={messages.findLast(({ deletedAt }) => !deletedAt)}
          hidden={selection.messages.length > 0}
        />
      )}
      <NewsLine spaceId={spaceId} />
      {closed && <Closed reason={closed} />}
      {canWrite && <Composer spaceId={spaceId} roomName={name} composer={composer} />}
    </ChatPage>
  );
}
