/*
 * Lets a person pick somebody from the directory and opens the direct chat with them. A tap runs
 * `start`, which asks the store for the space and then goes to its room. Meanwhile the list is
 * disabled, and a failure shows above it.
 */
import { ActivityIndicator, View } from 'react-native';

import { type DirectoryMember, memberName } from '@/shared/directory';
import { GOLD } from '@/theme/palettes';
import { ErrorLine } from '@/ui/ErrorLine';
import { useAction } from '@/ui/loading/useAction';

import { ChatPage, PersonMark } from '../kit';
import { usePageStyles } from '../pageStyles';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { People } from './People';

export function ChatNewDmScreen({ navigation }: ChatScreenProps<'ChatNewDm'>) {
  const styles = usePageStyles();
  const presenceIds = useChatStore((s) => s.presenceIds);
  const openDm = useChatStore((s) => s.openDm);
  const isOnline = ({ id }: DirectoryMember) => presenceIds.includes(id);

  const start = useAction(async (person: DirectoryMember) => {
    const { id } = await openDm({ userIds: [person.id] });
    // Replacing takes this screen out of the stack, so going back from the room does not lead to
    // the picker.
    navigation.replace('ChatRoom', { spaceId: id, title: memberName(person) });
  }, 'Could not start chat.');

  // `runningWith` holds the arguments of the running call, so the spinner shows only in the row
  // that was tapped.
  return (
    <ChatPage title="New direct message">
      <View style={styles.head}>
        <ErrorLine text={start.error} />
      </View>
      <People
        disabled={start.running}
        onPick={start.run}
        empty="No people found in your organization."
        detailOf={(person) => (isOnline(person) ? 'Online' : person.email)}
        renderAvatar={(person) => <PersonMark name={memberName(person)} online={isOnline(person)} />}
        renderEnd={({ id }) => start.runningWith?.[0].id === id && <ActivityIndicator color={GOLD} />}
      />
    </ChatPage>
  );
}
