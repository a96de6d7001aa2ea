import { useEffect } from 'react';
import { ScrollView, Text } from 'react-native';

import { spacing } from '@/theme/tokens';
import { Screen } from '@/ui/Screen';

import { useChatStore } from './chat.store';
import { DmFacts } from './DmFacts';
import { bareName } from './format';
import { LeaveButton, MorePeople } from './InfoFoot';
import { InfoHead } from './InfoHead';
import { ChatTopBar } from './kit';
import { NotePointers } from './NotePointers';
import { usePageStyles } from './pageStyles';
import { RenameForm } from './RenameForm';
import type { ChatScreenProps } from './routes';
import { SpaceMembers } from './SpaceMembers';
import { EMPTY_MESSAGES } from './state';
import { useDirectory } from './useDirectory';
import { useSpaceNames } from './useSpaceNames';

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
    <Screen>
      <ChatTopBar page={name} showBack />
      {space ? (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{ paddingBottom: spacing.xxxl }}>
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
              <LeaveButton spaceId={spaceId} onLeft={() => navigation.popToTop()} />
            </>
          )}
        </ScrollView>
      ) : (
        <Text style={styles.empty}>Chat not found. Go back and refresh the list.</Text>
      )}
    </Screen>
  );
}
