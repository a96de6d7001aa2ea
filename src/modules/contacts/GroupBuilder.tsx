/*
 * Keeps a draft group, a name and the ids of the picked people, until it is handed to the contacts
 * store. Chips toggle ids in and out of the draft, and the hint and the button are both worked out
 * from that same draft on each render. A successful create empties the form and then asks the
 * store to load its groups again. The people come in as a prop, so this panel loads none itself
 * and shows only a spinner or an empty line in their place.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';

import type { Contact } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Kicker } from '@/ui/Kicker';
import { LabeledField } from '@/ui/LabeledField';
import { Panel } from '@/ui/Panel';
import { useAction } from '@/ui/useAction';

import { useContactsStore } from './contacts.store';
import { peopleLabel } from './format';
import { GOLD } from './kit';
import { MemberChip } from './MemberChip';

/** Makes a group of a name and picked people. */
export function GroupBuilder({ people, loading }: { people: Contact[]; loading: boolean }) {
  const styles = useStyles();
  const createGroup = useContactsStore((s) => s.createGroup);
  const loadGroups = useContactsStore((s) => s.loadGroups);
  const [name, setName] = useState('');
  // Ids in the order of picking, each at most once, because toggle takes out an id that is already
  // there.
  const [memberIds, setMemberIds] = useState<string[]>([]);

  // The updater form works on the latest list, so two quick taps both count. With ['a', 'b'],
  // toggling 'a' gives ['b'], and toggling it again gives ['b', 'a'].
  const toggle = (id: string) =>
    setMemberIds((ids) => (ids.includes(id) ? ids.filter((picked) => picked !== id) : [...ids, id]));
  // The screen says why it has failed.
  const onCreate = useAction(async () => {
    // When this rejects, the lines below do not run, so the name and the picks stay for another
    // try.
    await createGroup({ name: name.trim(), memberIds });
    // The form is emptied before the groups are loaded: the group exists by now, and a failing
    // load must not leave a filled form that would make it twice.
    setName('');
    setMemberIds([]);
    await loadGroups();
  }, '');

  // Names the first thing that is missing, people before the name. Two picks with a name of blanks
  // give 'Add a group name'. The button below is disabled on the same two conditions, so change
  // them together.
  const hint =
    memberIds.length === 0
      ? 'Pick at least one person'
      : name.trim() === ''
        ? 'Add a group name'
        : `${peopleLabel(memberIds.length)} selected`;
  return (
    <Panel>
      <Kicker text="New group" />
      <Text role="heading" style={styles.title}>
        Pick a name and the people in it
      </Text>
      <LabeledField
        label="Group name"
        placeholder="For example: Saturday showroom"
        autoCapitalize="sentences"
        autoCorrect={false}
        testID="contacts-group-name"
        value={name}
        onChangeText={setName}
      />
      <Text style={styles.caption}>Members</Text>
      {loading && <ActivityIndicator color={GOLD} />}
      {!loading && people.length === 0 && <Text style={styles.hint}>No people to add yet.</Text>}
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        style={styles.box}
        contentContainerStyle={styles.people}
      >
        {people.map((person) => (
          <MemberChip
            key={person.id}
            contact={person}
            checked={memberIds.includes(person.id)}
            onPress={() => toggle(person.id)}
          />
        ))}
      </ScrollView>
      <View style={styles.create}>
        <AccentButton
          compact
          icon={Plus}
          title="Create group"
          disabled={memberIds.length === 0 || name.trim() === ''}
          loading={onCreate.running}
          testID="contacts-group-create"
          onPress={onCreate.run}
        />
        <Text style={[styles.hint, { flex: 1 }]}>{hint}</Text>
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 17, fontWeight: '700', color: c.text },
  caption: { fontSize: 13, fontWeight: '600', color: c.text2 },
  // A long book must not push the button out of sight.
  box: { maxHeight: 338 },
  people: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  create: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  hint: { fontSize: 14, color: c.text2 },
}));
