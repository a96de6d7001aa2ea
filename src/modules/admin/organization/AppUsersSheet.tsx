import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { refreshSession } from '@/session/refreshSession';
import { useRefusal } from '@/session/useRefusal';
import type { AdminUser, ProductModule } from '@/shared/admin';
import { toggled } from '@/shared/basics/lists';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { Sheet } from '@/ui/dialogs/Sheet';
import { GoldButton } from '@/ui/GoldButton';
import { PeopleList } from '@/ui/lists/PeopleList';
import { useAction } from '@/ui/loading/useAction';

import type { OnChange } from './useSwitch';

type Props = { app: ProductModule; people: AdminUser[]; onChange: OnChange; onClose: () => void };

/** Chooses who may use an app. Whoever had it and is disabled meanwhile keeps it for their return. */
export function AppUsersSheet({ app, people, onChange, onClose }: Props) {
  const { link, muted } = useCalPalette();
  const refusal = useRefusal('apps.manage');
  const [before] = useState(app.userIds);
  const [selected, setSelected] = useState(before);

  const save = useAction(
    async () => {
      onChange({ categories: await apiClient.adminSetModuleUsers(app.key, selected, before) });
      onClose();
      await refreshSession();
      alert('Saved', 'App access updated.');
    },
    'Those people were not saved.',
    { alert: 'Could not save users' },
  );
  return (
    <Sheet tall title={app.label} typed={selected} busy={save.running} onClose={onClose}>
      <PeopleList
        people={people}
        picked={selected}
        onPick={({ id }) => setSelected(toggled(selected, id))}
        renderEnd={({ id }) => {
          const isIn = selected.includes(id);
          return (
            <Text style={[typography.detail, isIn ? { fontWeight: '700', color: link } : { color: muted }]}>
              {isIn ? 'Selected' : 'Add'}
            </Text>
          );
        }}
      />
      <View style={styles.foot}>
        <GoldButton
          title={save.running ? 'Saving…' : `Save ${selected.length} users`}
          disabled={save.running || refusal !== null}
          onPress={save.run}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ foot: { padding: spacing.lg } });
