import { Text } from 'react-native';

import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { toggled } from '@/shared/basics/lists';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { alert } from '@/ui/dialogs/dialogs';
import { LabeledField } from '@/ui/forms/LabeledField';
import { GoldButton } from '@/ui/GoldButton';
import { PeopleList } from '@/ui/lists/PeopleList';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { useAdminStore } from '../admin.store';
import { FieldLabel, FormSheet } from '../kit';
import { type NewGroup, NO_GROUP, readGroup } from './group';

type Props = { group: NewGroup; onChange: (group: NewGroup) => void; onClose: () => void };

/** Makes an address that reaches several people. What is typed and ticked stays until there is a group. */
export function GroupSheet({ group, onChange, onClose }: Props) {
  const { muted } = useCalPalette();
  const users = useAdminStore((s) => s.users);
  const domains = useAdminStore((s) => s.domains).filter(({ verified }) => verified);
  const createMailGroup = useAdminStore((s) => s.createMailGroup);
  const { domainId, visibility, memberUserIds: members } = group;
  const change = (fields: Partial<NewGroup>) => onChange({ ...group, ...fields });

  const create = useAction(
    async (request: NonNullable<ReturnType<typeof readGroup>>) => {
      await createMailGroup(requestFrom(group, () => request));
      onChange({ ...NO_GROUP, visibility });
      onClose();
      sayAloud('Created');
    },
    'Could not create group.',
    { alert: 'Create failed' },
  );
  const onCreate = () => {
    const request = readGroup(group);
    if (request) create.run(request);
    else alert('Missing fields', 'Local part, name, domain, and at least one member are required.');
  };

  return (
    <FormSheet title="New email group" busy={create.running} onClose={onClose}>
      <LabeledField
        label="Name"
        placeholder="Team list"
        autoCapitalize="sentences"
        value={group.name}
        onChangeText={(name) => change({ name })}
      />
      <LabeledField
        label="Local part"
        placeholder="team"
        value={group.localPart}
        onChangeText={(localPart) => change({ localPart })}
      />
      <FieldLabel text="Domain">
        {domains.length === 0 && (
          <Text style={[typography.caption, { color: muted }]}>
            Add a verified domain in Admin → Domains (web) first.
          </Text>
        )}
        <SideBySide>
          {domains.map(({ id, domain }) => (
            <Chip key={id} label={domain} selected={id === domainId} onPress={() => change({ domainId: id })} />
          ))}
        </SideBySide>
      </FieldLabel>
      <FieldLabel text="Who can send">
        <SideBySide>
          {(['internal', 'global'] as const).map((one) => (
            <Chip key={one} label={one} selected={one === visibility} onPress={() => change({ visibility: one })} />
          ))}
        </SideBySide>
      </FieldLabel>
      <FieldLabel text="Members">
        <PeopleList
          inForm
          low
          // People of any status: letters wait for whoever comes back.
          people={users.map(({ id, email, fullName }) => ({ id, email, fullName }))}
          picked={members}
          onPick={({ id }) => change({ memberUserIds: toggled(members, id) })}
        />
      </FieldLabel>
      <SideBySide>
        <GoldButton title="Create group" loading={create.running} onPress={onCreate} />
        <OutlineButton title="Cancel" disabled={create.running} onPress={onClose} />
      </SideBySide>
    </FormSheet>
  );
}
