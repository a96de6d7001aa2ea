import { useState } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';

import type { DirectoryMember } from '@/shared/directory';
import { ErrorLine } from '@/ui/ErrorLine';
import { LongList } from '@/ui/LongList';
import { Screen } from '@/ui/Screen';
import { SearchField } from '@/ui/SearchField';
import { Tappable } from '@/ui/Tappable';
import { useAction } from '@/ui/useAction';
import { memberName } from '../format';
import { ChatTopBar, GOLD } from '../kit';
import { MemberRow } from '../MemberRow';
import { usePageStyles } from '../pageStyles';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { usePeople } from '../usePeople';

export function ChatNewDmScreen({ navigation }: ChatScreenProps<'ChatNewDm'>) {
  const styles = usePageStyles();
  const presenceIds = useChatStore((s) => s.presenceIds);
  const openDm = useChatStore((s) => s.openDm);
  const [search, setSearch] = useState('');
  const people = usePeople(search);
  const [openingId, setOpeningId] = useState<string | null>(null);

  const start = useAction(async (person: DirectoryMember) => {
    setOpeningId(person.id);
    try {
      const { id } = await openDm({ userIds: [person.id] });
      navigation.replace('ChatRoom', { spaceId: id, title: memberName(person) });
    } finally {
      setOpeningId(null);
    }
  }, 'Could not start chat.');

  const row = (person: DirectoryMember) => {
    const online = presenceIds.includes(person.id);
    return (
      <Tappable label={memberName(person)} disabled={start.running} onPress={() => start.run(person)}>
        <MemberRow name={memberName(person)} detail={online ? 'Online' : person.email} online={online}>
          {openingId === person.id && <ActivityIndicator color={GOLD} />}
        </MemberRow>
      </Tappable>
    );
  };

  return (
    <Screen>
      <ChatTopBar page="New direct message" showBack />
      <View style={styles.head}>
        <SearchField placeholder="Search people" value={search} onChange={setSearch} />
        <ErrorLine text={start.error} />
      </View>
      <LongList
        items={people}
        topic={search}
        renderItem={row}
        empty={<Text style={styles.empty}>No people found in your organization.</Text>}
      />
    </Screen>
  );
}
