import Mails from 'lucide-react-native/icons/mails';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';

import { useRefusal } from '@/session/useRefusal';
import type { MailGroup } from '@/shared/admin';
import { confirm, menu } from '@/ui/dialogs/dialogs';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { IconButton } from '@/ui/IconButton';
import { EmptyState } from '@/ui/lists/EmptyState';
import { ListFrame } from '@/ui/lists/ListFrame';
import { RefreshButton } from '@/ui/RefreshButton';

import { told, useAdminStore } from '../admin.store';
import { AdminPage } from '../kit';
import { useLoadOnFocus } from '../useLoadOnFocus';
import { GroupRow } from './GroupRow';
import { GroupSheet } from './GroupSheet';
import { NO_GROUP } from './group';

export function AdminMailGroupsScreen() {
  const groups = useAdminStore((s) => s.mailGroups);
  const domains = useAdminStore((s) => s.domains);
  const refresh = useAdminStore((s) => s.refreshMailGroups);
  const updateMailGroup = useAdminStore((s) => s.updateMailGroup);
  const removeMailGroup = useAdminStore((s) => s.removeMailGroup);
  const { loaded, error } = useLoadOnFocus('loadMailGroups', groups.length);
  const { values: group, change: setGroup } = useKeptForm('admin/groups/new', NO_GROUP);
  const refusal = useRefusal('groups.manage');
  const [isOpen, setOpen] = useState(false);

  const create = () => setOpen(true);
  const usable = domains.filter(({ verified }) => verified);
  const { id: domainId = '' } = usable.find(({ id }) => id === group.domainId) ?? usable[0] ?? {};
  const remove = async (gone: MailGroup) => {
    if (await confirm({ title: 'Delete group?', message: gone.email, action: 'Delete' })) await removeMailGroup(gone);
  };
  const manageGroup = (one: MailGroup) => {
    const { id, name, email, enabled } = one;
    const turn = () => told(updateMailGroup(id, { enabled: !enabled }));
    const choices = [
      { label: enabled ? 'Disable' : 'Enable', onPress: turn },
      { label: 'Delete', danger: true, onPress: () => told(remove(one)) },
    ];
    menu(choices, name, email);
  };

  return (
    <AdminPage
      fills
      title="Email groups"
      error={error ?? refusal}
      right={
        <>
          <IconButton icon={Plus} label="New email group" disabled={refusal !== null} onPress={create} />
          <RefreshButton refreshing={loaded.refreshing} onPress={refresh} />
        </>
      }
    >
      <ListFrame
        items={groups}
        loaded={{ ...loaded, reload: refresh }}
        renderItem={(one) => <GroupRow group={one} onPress={() => manageGroup(one)} />}
        empty={<EmptyState icon={Mails} title="No email groups yet." />}
      />
      {isOpen && <GroupSheet group={{ ...group, domainId }} onChange={setGroup} onClose={() => setOpen(false)} />}
    </AdminPage>
  );
}
