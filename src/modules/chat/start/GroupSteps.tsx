/*
 * Draws the two steps of a new group: the list to pick people from, and the name field with those
 * picked below it. Neither keeps state of its own; picks, name and search come in as props and
 * changes go back through callbacks, so the screen above can swap the steps.
 */
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';

import { memberName } from '@/shared/directory';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import type { PeopleList } from '@/ui/lists/PeopleList';
import { PersonRow } from '@/ui/lists/PersonRow';
import { ScrollArea } from '@/ui/page/ScrollArea';

import { usePageStyles } from '../pageStyles';
import { useChatStore } from '../store/chat.store';
import { People } from './People';

type Picking = {
  picked: string[];
  onToggle: (id: string) => void;
  /**
   * Taken from the list's own prop, so that the two types cannot drift apart.
   */
  search: ComponentProps<typeof PeopleList>['search'];
};

export function GroupPicking({ picked, onToggle, search }: Picking) {
  const styles = usePageStyles();
  return (
    <>
      <View style={styles.head}>
        <Text style={styles.hint}>{picked.length} selected</Text>
      </View>
      <People picked={picked} onPick={({ id }) => onToggle(id)} search={search} />
    </>
  );
}

type Naming = { name: string; onName: (text: string) => void; picked: string[]; error: string | null };

export function GroupNaming({ name, onName, picked, error }: Naming) {
  const styles = usePageStyles();
  // The filter stays outside the selector: inside, it would give a new array at each check, which
  // counts as a change. Picked ids that the directory does not hold drop out, so the count below
  // can be less than `picked.length`.
  const people = useChatStore((s) => s.directory).filter(({ id }) => picked.includes(id));
  return (
    <ScrollArea>
      <View style={styles.head}>
        <Text style={styles.hint}>Name this group</Text>
        <PlainField
          accessibilityLabel="Group name"
          placeholder="Group name"
          autoFocus
          autoCapitalize="sentences"
          maxLength={80}
          value={name}
          onChangeText={onName}
        />
        <Text style={styles.hint}>
          {people.length} {people.length === 1 ? 'participant' : 'participants'}
        </Text>
        <ErrorLine text={error} />
      </View>
      {people.map((person) => (
        <PersonRow key={person.id} name={memberName(person)} detail={person.email} />
      ))}
    </ScrollArea>
  );
}
