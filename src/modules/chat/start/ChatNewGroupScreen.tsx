/*
 * Makes a group chat in two steps on one screen: picking the people, then naming the group. The
 * picks and the name sit in one form above both steps, so going back and forth loses neither.
 * Create opens a chat with the picked ids and the trimmed name, then replaces this screen with the
 * new room.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/shared/basics/lists';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { ChatPage } from '../kit';
import type { ChatScreenProps } from '../routes';
import { useChatStore } from '../store/chat.store';
import { GroupNaming, GroupPicking } from './GroupSteps';

const NOBODY = { picked: [] as string[], text: '' };

/** First the people, then the name. */
export function ChatNewGroupScreen({ navigation }: ChatScreenProps<'ChatNewGroup'>) {
  const openDm = useChatStore((s) => s.openDm);
  const [isNaming, setNaming] = useState(false);
  // Held here because the picking step unmounts during naming; the search text is still there on
  // the way back.
  const search = useState('');
  const form = useForm(NOBODY);
  const { picked, text } = form.values;
  // A name of three spaces trims to nothing and leaves Create disabled, while the field shows the
  // text as typed.
  const name = text.trim();
  const pickAgain = () => setNaming(false);
  useSystemBack(isNaming, pickAgain);

  const toggle = (id: string) => form.change({ picked: toggled(picked, id) });

  const leave = useUnsaved(form);
  const create = useAction(
    () =>
      form.save(async () => {
        const { id } = await openDm({ userIds: picked, name });
        // Reached only once `openDm` has given an id. When it fails, the person stays at the
        // naming step, where the error shows.
        leave(() => navigation.replace('ChatRoom', { spaceId: id, title: name }));
      }),
    'Could not create group.',
  );

  const step = isNaming ? (
    <AccentButton title="Create" compact loading={create.running} disabled={!name} onPress={create.run} />
  ) : (
    <AccentButton title="Next" compact disabled={picked.length === 0} onPress={() => setNaming(true)} />
  );

  return (
    <ChatPage
      title={isNaming ? 'Group name' : 'New group'}
      onBack={isNaming ? pickAgain : undefined}
      right={<View style={{ marginRight: spacing.sm }}>{step}</View>}
    >
      {isNaming ? (
        <GroupNaming
          name={text}
          onName={(typed) => form.change({ text: typed })}
          picked={picked}
          error={create.error}
        />
      ) : (
        <GroupPicking picked={picked} onToggle={toggle} search={search} />
      )}
    </ChatPage>
  );
}
