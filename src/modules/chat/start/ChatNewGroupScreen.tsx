import { useState } from 'react';
import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Screen } from '@/ui/Screen';
import { useAction } from '@/ui/useAction';
import { useSystemBack } from '@/ui/useSystemBack';
import { useUnsaved } from '@/ui/useUnsaved';
import { ChatTopBar } from '../kit';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { GroupNaming, GroupPicking } from './GroupSteps';

/** First the people, then the name. */
export function ChatNewGroupScreen({ navigation }: ChatScreenProps<'ChatNewGroup'>) {
  const openDm = useChatStore((s) => s.openDm);
  const [isNaming, setNaming] = useState(false);
  const [picked, setPicked] = useState<string[]>([]);
  const [search, setSearch] = useState('');
  const [text, setText] = useState('');
  const name = text.trim();
  const pickAgain = () => setNaming(false);
  useSystemBack(isNaming, pickAgain);

  const toggle = (id: string) =>
    setPicked((before) => (before.includes(id) ? before.filter((other) => other !== id) : [...before, id]));

  const create = useAction(async () => {
    const { id } = await openDm({ userIds: picked, name });
    navigation.replace('ChatRoom', { spaceId: id, title: name });
  }, 'Could not create group.');

  useUnsaved({ picked, name }, create.running);

  const step = isNaming ? (
    <AccentButton title="Create" compact loading={create.running} disabled={!name} onPress={create.run} />
  ) : (
    <AccentButton title="Next" compact disabled={picked.length === 0} onPress={() => setNaming(true)} />
  );

  return (
    <Screen>
      <ChatTopBar
        page={isNaming ? 'Group name' : 'New group'}
        showBack
        onBack={isNaming ? pickAgain : undefined}
        right={<View style={{ marginRight: spacing.sm }}>{step}</View>}
      />
      {isNaming ? (
        <GroupNaming name={text} onName={setText} picked={picked} error={create.error} />
      ) : (
        <GroupPicking search={search} onSearch={setSearch} picked={picked} onToggle={toggle} />
      )}
    </Screen>
  );
}
