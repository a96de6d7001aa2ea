import { StyleSheet, View } from 'react-native';

import { changesFrom, requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { AdminRole } from '@/shared/admin';
import { spacing } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useTypedText } from '@/ui/forms/useTypedText';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

import { useAdminStore } from '../admin.store';
import { FieldLabel, FormSheet } from '../kit';
import { PermissionList } from './PermissionList';

/** Changes a role, or makes one. */
export function RoleSheet({ role, onClose }: { role?: AdminRole; onClose: () => void }) {
  const createRole = useAdminStore((s) => s.createRole);
  const updateRole = useAdminStore((s) => s.updateRole);
  const [key, setKey] = useTypedText(`key of ${role?.id}`);
  const { name: title = '', description: purpose, permissions: allowed = [] } = role ?? {};
  const form = useForm({ name: title, description: purpose ?? '', permissions: allowed }, role?.id);
  const { values, change } = form;
  const { description, permissions } = values;
  const about = { name: values.name.trim(), permissions };

  const save = useAction(
    async () => {
      if (role)
        await form.save((typed) =>
          updateRole(
            role.id,
            changesFrom(typed, (all) => ({ ...all, description: all.description.trim() || null })),
          ),
        );
      else
        await createRole(
          requestFrom(values, () => ({
            ...about,
            key: key.trim().toLowerCase(),
            ...(description.trim() && { description: description.trim() }),
          })),
        );
      onClose();
      sayAloud('Saved');
    },
    'Could not save the role.',
    { alert: 'Save failed' },
  );
  const onSave = () => {
    if (!about.name) alert('Name required');
    else if (!role && !key.trim()) alert('Key required', 'Use lowercase like sales_rep');
    else save.run();
  };

  return (
    <FormSheet title={role ? 'Edit role' : 'New role'} typed={[key, values]} busy={save.running} onClose={onClose}>
      {!role && <LabeledField label="Key" placeholder="sales_rep" value={key} onChangeText={setKey} />}
      <LabeledField
        label="Name"
        placeholder="Sales rep"
        autoCapitalize="sentences"
        value={values.name}
        onChangeText={(name) => change({ name })}
      />
      <LabeledField
        label="Description"
        placeholder="Optional"
        autoCapitalize="sentences"
        value={description}
        onChangeText={(text) => change({ description: text })}
      />
      <FieldLabel text="Permissions">
        <PermissionList chosen={permissions} onChange={(chosen) => change({ permissions: chosen })} />
      </FieldLabel>
      <View style={styles.buttons}>
        <GoldButton title={save.running ? 'Saving…' : 'Save'} disabled={save.running} onPress={onSave} />
        <OutlineButton title="Cancel" disabled={save.running} onPress={onClose} />
      </View>
    </FormSheet>
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md } });
