import { useState } from 'react';
import { Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';
import { type DirectoryMember, memberName } from '@/shared/directory';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { Kicker } from '@/ui/Kicker';
import { PeopleList } from '@/ui/lists/PeopleList';
import { PersonRow } from '@/ui/lists/PersonRow';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { useAction } from '@/ui/loading/useAction';
import { TextLink } from '@/ui/TextLink';

import { PersonMark } from '../kit';
import { useListStyles } from '../listStyles';
import { useChatStore } from '../store/chat.store';
import { useMembersById } from '../useDirectory';

export function SpaceMembers({ space }: { space: ChatSpace }) {
  const styles = useListStyles();
  const myId = useAuthStore((s) => s.user?.id);
  const removeMember = useChatStore((s) => s.removeMember);
  const membersById = useMembersById();
  const unknown = (id: string): DirectoryMember => ({ id, email: '', fullName: 'Member', status: 'active' });

  return (
    <>
      <View style={styles.heading}>
        <Kicker text={`Members · ${space.memberCount}`} />
      </View>
      {space.memberIds.map((id) => {
        const member = membersById.get(id) ?? unknown(id);
        const name = memberName(member);
        if (id === myId)
          return <PersonRow key={id} name="You" detail={name} avatar={<PersonMark name={name} size={40} />} />;
        return (
          <PersonRow key={id} name={name} detail={member.email}>
            {space.isManager && <RemoveLink name={name} onRemove={() => removeMember(space.id, id)} />}
          </PersonRow>
        );
      })}
      {space.isManager && <PeopleToAdd space={space} />}
    </>
  );
}

function RemoveLink({ name, onRemove }: { name: string; onRemove: () => Promise<unknown> }) {
  const remove = useAction(
    async () => {
      if (await confirm({ title: 'Remove member?', action: 'Remove' })) await onRemove();
    },
    undefined,
    { alert: 'Error' },
  );
  return <TextLink title="Remove" label={`Remove ${name}`} danger onPress={remove.run} />;
}

function PeopleToAdd({ space }: { space: ChatSpace }) {
  const styles = useListStyles();
  const { link } = useCalPalette();
  const directory = useChatStore((s) => s.directory);
  const addMembers = useChatStore((s) => s.addMembers);
  const people = directory.filter(({ id }) => !space.memberIds.includes(id));
  const search = useState('');
  const add = useAction(
    async (id: string) => {
      await addMembers(space.id, [id]);
      search[1](''); // Otherwise the search would say that it finds nobody.
      sayAloud('Added');
    },
    'Could not add member.',
    { alert: 'Error' },
  );
  const hasMoved = useRowLeft(people.length);
  if (people.length === 0) return null;
  return (
    <>
      <View style={styles.heading}>
        <Kicker text="Add people" />
      </View>
      <View style={{ gap: spacing.sm, paddingHorizontal: spacing.lg }}>
        <PeopleList
          inForm
          people={people}
          search={search}
          verb="Add"
          disabled={add.running || hasMoved}
          renderEnd={() => <Text style={{ ...typography.text, fontWeight: '700', color: link }}>Add</Text>}
          onPick={({ id }) => add.run(id)}
        />
      </View>
    </>
  );
}
