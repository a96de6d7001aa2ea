import Plus from 'lucide-react-native/icons/plus';
import { Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { toggled } from '@/shared/basics/lists';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';

import { useContactsStore } from '../contacts.store';
import { peopleLabel } from '../format';
import { MemberPicker } from './MemberPicker';

const EMPTY = { name: '', memberIds: [] as string[] };

/** Makes a group of a name and picked people. */
export function GroupBuilder() {
  const styles = useStyles();
  const createGroup = useContactsStore((s) => s.createGroup);
  const loadGroups = useContactsStore((s) => s.loadGroups);
  const form = useForm(EMPTY);
  const { name, memberIds } = form.values;

  const toggle = (id: string) => form.change({ memberIds: toggled(memberIds, id) });
  // The screen says why the action has failed.
  const onCreate = useAction(async () => {
    await form.save((group) => createGroup({ ...group, name: group.name.trim() }));
    sayAloud('Created');
    await loadGroups();
  });
  useUnsaved(form);

  const missing =
    memberIds.length === 0 ? 'Pick at least one person' : name.trim() === '' ? 'Add a group name' : undefined;
  return (
    <Panel>
      <Kicker text="New group" />
      <Heading text="Pick a name and the people in it" style={styles.title} />
      <LabeledField
        label="Group name"
        placeholder="For example: Saturday showroom"
        autoCapitalize="sentences"
        autoCorrect={false}
        testID="contacts-group-name"
        value={name}
        onChangeText={(text) => form.change({ name: text })}
      />
      <Text style={styles.caption}>Members</Text>
      <MemberPicker picked={memberIds} onToggle={toggle} />
      <View style={styles.create}>
        <AccentButton
          compact
          icon={Plus}
          title="Create group"
          disabled={missing !== undefined}
          loading={onCreate.running}
          testID="contacts-group-create"
          onPress={onCreate.run}
        />
        <Text style={styles.hint}>{missing ?? `${peopleLabel(memberIds.length)} selected`}</Text>
      </View>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 17, fontWeight: '700', color: c.text },
  caption: { ...typography.label, color: c.text2 },
  create: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  hint: { flexShrink: 1, ...typography.detail, color: c.text2 },
}));
