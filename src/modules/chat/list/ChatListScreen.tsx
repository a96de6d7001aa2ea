/*
 * Shows the conversation list and keeps it fresh while the screen has focus. Spaces, joinable
 * channels and the filter live in the chat store; only the search text is local. On each render
 * `groupSpaces` turns them into the groups that the channel and direct message sections draw. The
 * route's path sets the filter, which the chips may then change.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ActivityIndicator, RefreshControl, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { menu } from '@/ui/dialogs/dialogs';
import { ErrorBox } from '@/ui/ErrorBox';
import { SearchField } from '@/ui/forms/SearchField';
import { keepFresh } from '@/ui/loading/keepFresh';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { RefreshButton } from '@/ui/RefreshButton';

import { chatFilterFromPath } from '../format';
import { ChatPage } from '../kit';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { useChatSession } from '../useChatSession';
import { useNewChannel } from '../useNewChannel';
import { useSpaceNames } from '../useSpaceNames';
import { ChannelSection } from './ChannelSection';
import { FilterPills, HomeRow, ListButtons, MyRow, NothingUnread } from './ChatListParts';
import { DmSection } from './DmSection';
import { countUnread, groupSpaces } from './groupSpaces';

export function ChatListScreen({ route, navigation }: ChatScreenProps<'ChatList'>) {
  const { path, label } = route.params ?? {};
  const spaces = useChatStore((s) => s.spaces);
  const areSpacesKnown = useChatStore((s) => s.areSpacesKnown);
  const browse = useChatStore((s) => s.browse);
  const filter = useChatStore((s) => s.filter);
  const setFilter = useChatStore((s) => s.setFilter);
  const refreshing = useChatStore((s) => s.refreshing);
  const error = useChatStore((s) => s.error);
  const refreshAll = useChatStore((s) => s.refreshAll);
  const nameOf = useSpaceNames();
  const newChannel = useNewChannel();
  const [query, setQuery] = useState('');

  // Runs on mount and when the path changes, so a chip chosen by the reader holds until a
  // different path arrives.
  useEffect(() => setFilter(chatFilterFromPath(path)), [path, setFilter]);
  useChatSession();
  useFocusEffect(() =>
    keepFresh(() => {
      // The state is read when the refresh runs, not when it was set up, so a filter picked since
      // then counts. Joinable channels are fetched only under the two filters that can show them:
      // `groupSpaces` returns none for 'unread', and 'people' hides the channel section.
      const { filter, refreshAll, loadBrowse } = useChatStore.getState();
      void refreshAll();
      if (filter === 'all' || filter === 'channels') void loadBrowse();
    }),
  );

  const groups = groupSpaces(spaces, browse, { filter, query, nameOf });
  // Counts the matches of all groups, folded channels included: 3 active, 2 older, 4 people and 1
  // joinable make 10. On an error the field gets no number, as the list may be incomplete.
  const found = Object.values(groups).flat().length;
  const open = (space: ChatSpace) => navigation.navigate('ChatRoom', { spaceId: space.id, title: nameOf(space) });
  const begin = () =>
    menu([
      { label: 'New chat', onPress: () => navigation.navigate('ChatNewDm') },
      { label: 'New group', onPress: () => navigation.navigate('ChatNewGroup') },
      { label: 'New channel', onPress: () => newChannel.ask('public') },
    ]);

  // The spinner stands only while there is truly nothing to show; spaces already in the store are
  // drawn even before the first answer. "Nothing unread" is judged from all spaces that are not
  // archived, not from the groups, so a search without matches does not bring it up. The new
  // channel sheet sits outside this choice and therefore survives the switch from spinner to list.
  return (
    <ChatPage title={label?.trim() || 'Conversations'} showBack={false} right={<ListButtons onNew={begin} />}>
      <View style={{ flexDirection: 'row', alignItems: 'center', padding: spacing.lg, paddingBottom: spacing.sm }}>
        <View style={{ flex: 1 }}>
          <SearchField
            placeholder="Search conversations"
            value={query}
            onChange={setQuery}
            found={error ? undefined : found}
            testID="chat-search"
          />
        </View>
        <RefreshButton onPress={refreshAll} />
      </View>
      <FilterPills />
      {error && <ErrorBox text={error} onRetry={refreshAll} />}
      {!areSpacesKnown && !error && spaces.length === 0 ? (
        <ActivityIndicator size="large" color={GOLD} style={{ flex: 1 }} />
      ) : (
        <ScrollArea
          refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refreshAll} tintColor={GOLD} />}
          contentContainerStyle={{ flexGrow: 1, paddingBottom: spacing.lg }}
        >
          {areSpacesKnown && !error && countUnread(spaces.filter(({ archived }) => !archived)) === 0 && (
            <NothingUnread />
          )}
          <HomeRow onPress={() => navigation.navigate('ChatHome')} />
          {filter !== 'people' && <ChannelSection {...groups} searching={query.trim() !== ''} onOpen={open} />}
          {filter !== 'channels' && <DmSection spaces={groups.people} onOpen={open} />}
          <MyRow />
        </ScrollArea>
      )}
      {newChannel.sheet}
    </ChatPage>
  );
}
