import { useEffect } from 'react';
import { Text } from 'react-native';

import { spacing } from '@/theme/tokens';
import { ScrollArea } from '@/ui/page/ScrollArea';

import { bareName } from '../format';
import { ChatPage } from '../kit';
import { usePageStyles } from '../pageStyles';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { EMPTY_MESSAGES } from '../store/state';
import { useDirectory } from '../useDirectory';
import { useSpaceNames } from '../useSpaceNames';
import { DmFacts } from './DmFacts';
import { LeaveButton, MorePeople } from './InfoFoot';
import { InfoHead } from './InfoHead';
import { NotePointers } from './NotePointers';
import { RenameForm } from './RenameForm';
import { SpaceMembers } from './SpaceMembers';

export function ChatInfoScreen({ route, navigation }: ChatScreenProps<'ChatInfo'>) {
  const { spaceId, title } = route.params;
  const styles = usePageStyles();
  const space = useChatStore((s) => s.spaces.find(({ id }) => id === spaceId));
  const messages = useChatStore((s) => s.messagesBySpace[spaceId] ?? EMPTY_MESSAGES);
  const nameOf = useSpaceNames();
  const name = bareName(space ? nameOf(space) : title || 'About');

  useDirectory();
  useEffect(() => {
    const { messagesBySpace, loadMessages } = useChatStore.getState();
    if (!messagesBySpace[spaceId]?.length) void loadMessages(spaceId, { reset: true });
  }, [spaceId]);

  return (
    <ChatPage title={name}>
      {space ? (
        <ScrollArea contentContainerStyle={{ paddingBottom: spacing.xxxl }}>
          <InfoHead space={space} name={name} />
          {space.kind === 'dm' ? (
            <>
              <DmFacts space={space} messages={messages} />
              <MorePeople onPress={() => navigation.navigate('ChatNewGroup')} />
            </>
          ) : (
            <>
              <SpaceMembers space={space} />
              {space.kind === 'channel' && <NotePointers notes={messages} />}
              {space.isManager && <RenameForm space={space} />}
              <LeaveButton space={space} onLeft={() => navigation.popToTop()} />
            </>
          )}
        </ScrollArea>
      ) : (
        <Text style={styles.empty}>Chat not found. Go back and refresh the list.</Text>
      )}
    </ChatPage>
  );
}
