import { ScrollView, Text, View } from 'react-native';

import { ErrorLine } from '@/ui/ErrorLine';
import { LongList } from '@/ui/LongList';
import { PlainField } from '@/ui/PlainField';
import { SearchField } from '@/ui/SearchField';
import { Tappable } from '@/ui/Tappable';

import { CheckMark } from '../CheckMark';
import { memberName } from '../format';
import { MemberRow } from '../MemberRow';
import { usePageStyles } from '../pageStyles';
import { useChatStore } from '../store/chat.store';
import { usePeople } from '../usePeople';

type Picking = { search: string; onSearch: (text: string) => void; picked: string[]; onToggle: (id: string) => void };

export function GroupPicking({ search, onSearch, picked, onToggle }: Picking) {
  const styles = usePageStyles();
  const people = usePeople(search);
  return (
    <>
      <View style={styles.head}>
        <SearchField placeholder="Search people" value={search} onChange={onSearch} />
        <Text style={styles.hint}>{picked.length} selected</Text>
      </View>
      <LongList
        items={people}
        topic={search}
        renderItem={(person) => (
          <Tappable
            label={memberName(person)}
            role="checkbox"
            aria-checked={picked.includes(person.id)}
            onPress={() => onToggle(person.id)}
          >
            <MemberRow name={memberName(person)} detail={person.email}>
              <CheckMark checked={picked.includes(person.id)} />
            </MemberRow>
          </Tappable>
        )}
      />
    </>
  );
}

type Naming = { name: string; onName: (text: string) => void; picked: string[]; error: string | null };

export function GroupNaming({ name, onName, picked, error }: Naming) {
  const styles = usePageStyles();
  const people = useChatStore((s) => s.directory).filter(({ id }) => picked.includes(id));
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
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
        <MemberRow key={person.id} name={memberName(person)} detail={person.email} />
      ))}
    </ScrollView>
  );
}
