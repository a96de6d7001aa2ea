import { useState } from 'react';
import { Text, View } from 'react-native';

import { holds } from '@/shared/basics/holds';
import { toggled } from '@/shared/basics/lists';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { CheckMark } from '@/ui/CheckMark';
import { alert } from '@/ui/dialogs/dialogs';
import { SearchField } from '@/ui/forms/SearchField';
import { LongList } from '@/ui/lists/LongList';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

import { isDmSpace } from '../format';
import { ChatPage } from '../kit';
import { useListStyles } from '../listStyles';
import { usePageStyles } from '../pageStyles';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { useAbsence } from '../useAbsence';
import { useSpaceNames } from '../useSpaceNames';

const MAX_FORWARD_TARGETS = 10;

/** Where messages can be sent on to, people first. */
function useTargets(sourceId: string) {
  const spaces = useChatStore((s) => s.spaces);
  const nameOf = useSpaceNames();
  const absenceOf = useAbsence();
  const open = spaces.filter(
    (space) => space.id !== sourceId && space.isMember && !space.archived && !absenceOf(space),
  );
  return [...open.filter(isDmSpace), ...open.filter((space) => !isDmSpace(space))].map((space) => ({
    id: space.id,
    name: nameOf(space),
  }));
}

export function ChatForwardScreen({ route, navigation }: ChatScreenProps<'ChatForward'>) {
  const { spaceId, messageIds } = route.params;
  const [styles, rows] = [usePageStyles(), useListStyles()];
  const forward = useChatStore((s) => s.forward);
  const [search, setSearch] = useState('');
  const [picked, setPicked] = useState<string[]>([]);
  const targets = useTargets(spaceId);
  const found = targets.filter(({ name }) => holds(name, search));
  const chosen = picked.filter((id) => targets.some((target) => target.id === id)); // One may have gone meanwhile.

  const toggle = (id: string) => {
    if (chosen.includes(id) || chosen.length < MAX_FORWARD_TARGETS) setPicked(toggled(chosen, id));
  };
  const send = useAction(
    async () => {
      const count = await forward(spaceId, messageIds, chosen);
      alert('Forwarded', `${count} message(s) sent.`);
      navigation.goBack();
    },
    undefined,
    { alert: 'Forward failed' },
  );

  return (
    <ChatPage
      title="Forward"
      footer={
        <View style={{ padding: spacing.lg }}>
          <AccentButton title="Forward" loading={send.running} disabled={chosen.length === 0} onPress={send.run} />
        </View>
      }
    >
      <View style={styles.head}>
        <SearchField placeholder="Search chats" value={search} onChange={setSearch} found={found.length} />
        <Text style={styles.hint}>
          {messageIds.length} message(s) · {chosen.length}/{MAX_FORWARD_TARGETS} chats
        </Text>
      </View>
      <LongList
        items={found}
        topic={search}
        renderItem={({ id, name }) => (
          <Tappable
            label={name}
            role="checkbox"
            aria-checked={chosen.includes(id)}
            onPress={() => toggle(id)}
            style={rows.row}
          >
            <Text numberOfLines={1} style={rows.name}>
              {name}
            </Text>
            <CheckMark checked={chosen.includes(id)} />
          </Tappable>
        )}
        empty={<Text style={styles.empty}>No chats found.</Text>}
      />
    </ChatPage>
  );
}
