/*
 * Shows the messages of a room as a list that opens at its end and asks the store for older ones
 * near the top. The messages and the selection come from the screen, while the loading and error
 * states are read from the store. A spinner or an error box fills the place only while there is no
 * message to show. The list's ref belongs to the screen, which scrolls through it.
 */
import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import type { Ref } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { listKeys } from '@/platform/keys/arrowKeys';
import { keyboardOnDrag } from '@/platform/keys/keyboardOnDrag';
import type { ChatMessage } from '@/shared/chat';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { ErrorBox } from '@/ui/ErrorBox';

import { useChatStore } from '../store/chat.store';
import { isUnsent, keyOf } from '../store/merge';
import { MessageRow } from './MessageRow';
import { useHeardNews } from './useHeardNews';
import type { useSelection } from './useSelection';

type Props = {
  ref: Ref<LegendListRef>;
  spaceId: string;
  messages: ChatMessage[];
  isChannel: boolean;
  selection: ReturnType<typeof useSelection>;
};

/** The newest message stands at the bottom. Older ones come as the person goes up. */
export function MessageList({ ref, spaceId, messages, isChannel, selection }: Props) {
  // The store holds the id of the room that is loading, so the loading of another room shows no
  // spinner here.
  const loading = useChatStore((s) => s.roomLoading === spaceId);
  const loadingMore = useChatStore((s) => s.roomLoadingMore === spaceId);
  const loadOlder = useChatStore((s) => s.loadOlder);
  const loadMessages = useChatStore((s) => s.loadMessages);
  const error = useChatStore((s) => s.error);
  // This hook must stay above the early returns below, because React needs the same hooks in the
  // same order at each render.
  useHeardNews(messages);
  // Only the newest sent and undeleted note of a channel can be marked as done. With notes A, B, C
  // (deleted) and D (unsent) it is B. In other chats the id is undefined and no row matches.
  const doneId = isChannel ? messages.findLast((message) => !isUnsent(message) && !message.deletedAt)?.id : undefined;

  if (loading && messages.length === 0) return <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />;
  // Once there are messages, an error no longer replaces them, so a failed reload does not take
  // the room away from the reader.
  if (error && messages.length === 0)
    return (
      <View style={{ flex: 1 }}>
        <ErrorBox text={error} onRetry={() => loadMessages(spaceId)} />
      </View>
    );
  // Rows depend on more than their message, so extraData names the selection, the done target and
  // the kind of room; without it a change in these might not redraw them. The first row has no
  // data[index - 1] and gets undefined as previous. The threshold of 0.3 asks for older messages
  // when the top is about a third of a screen away.
  return (
    <View role="group" accessibilityLabel="Messages" style={{ flex: 1 }} {...listKeys}>
      <LegendList
        ref={ref}
        data={messages}
        keyExtractor={keyOf}
        recycleItems={false}
        extraData={[selection.ids, doneId, isChannel]}
        renderItem={({ item, index, data }) => (
          <MessageRow
            message={item}
            previous={data[index - 1]}
            isChannel={isChannel}
            isDoneTarget={item.id === doneId}
            isSelected={selection.ids.has(item.id)}
            isSelecting={selection.ids.size > 0}
            onSelect={selection.toggle}
          />
        )}
        alignItemsAtEnd
        initialScrollAtEnd
        maintainScrollAtEnd
        maintainVisibleContentPosition
        onStartReached={() => loadOlder(spaceId)}
        onStartReachedThreshold={0.3}
        ListHeaderComponent={loadingMore ? <ActivityIndicator color={GOLD} style={{ padding: spacing.md }} /> : null}
        ListFooterComponent={<View style={{ height: spacing.sm }} />}
        keyboardShouldPersistTaps="handled"
        {...keyboardOnDrag}
        style={{ flex: 1 }}
      />
    </View>
  );
}
