import Lock from 'lucide-react-native/icons/lock';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useRefusal } from '@/session/useRefusal';
import type { AdminRole } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm, menu } from '@/ui/dialogs/dialogs';
import { useLoaded } from '@/ui/loading/useLoaded';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';

import { told, useAdminStore } from '../admin.store';
import { AdminPage, IconPlate } from '../kit';
import type { AdminScreenProps } from '../routes';
import { useLoadOnFocus } from '../useLoadOnFocus';
import { rolesSummary, securityLine } from './format';
import { RoleCard } from './RoleCard';
import { RoleSheet } from './RoleSheet';

/** Asks for both at once. When one fails, neither shows. */
async function askSecurity() {
  const [policy, sso] = await Promise.all([
    apiClient.adminGetSecurity().catch(() => null),
    apiClient.adminGetSso().catch(() => null),
  ]);
  return { policy, sso };
}

export function AdminRolesScreen({ route }: AdminScreenProps<'AdminRoles'>) {
  const styles = useStyles();
  const { danger } = useCalPalette();
  const roles = useAdminStore((s) => s.roles);
  const total = useAdminStore((s) => s.permissions.length);
  const refresh = useAdminStore((s) => s.refreshRoles);
  const deleteRole = useAdminStore((s) => s.deleteRole);
  const { loaded, error } = useLoadOnFocus('loadRoles', roles.length);
  const security = useLoaded(['admin', 'security'], askSecurity).data;
  const refusal = useRefusal('roles.manage');
  const [tappedId, setTappedId] = useState('');
  /** The role in the sheet, or a new one. */
  const [edited, setEdited] = useState<AdminRole | 'new' | null>(null);
  const highlighted = roles.find(({ id }) => id === tappedId) ?? roles[0];

  const remove = async (role: AdminRole) => {
    if (await confirm({ title: 'Delete role?', message: role.name, action: 'Delete' })) await deleteRole(role);
  };
  const manageRole = (role: AdminRole) => {
    setTappedId(role.id);
    const edit = { label: 'Edit permissions', onPress: () => setEdited(role) };
    const drop = { label: 'Delete', danger: true, onPress: () => told(remove(role)) };
    menu(role.isSystem ? [edit] : [edit, drop], role.name, role.key);
  };

  return (
    <AdminPage
      title="Roles"
      lead={route.params?.path ? 'menu' : 'both'}
      error={error ?? refusal}
      loaded={{ ...loaded, reload: refresh }}
    >
      <View style={styles.head}>
        <PageTitle title="Roles and permissions" />
        <OutlineButton title="+  New role" disabled={refusal !== null} onPress={() => setEdited('new')} />
      </View>
      {roles.map((role) => (
        <RoleCard
          key={role.id}
          role={role}
          total={total}
          highlighted={role === highlighted}
          onPress={() => manageRole(role)}
        />
      ))}
      {roles.length === 0 && !loaded.error && <Text style={styles.note}>No roles.</Text>}
      {roles.length > 0 && total > 0 && <Text style={styles.note}>{rolesSummary(roles, total)}</Text>}
      {security?.policy && (
        <Panel>
          <View style={styles.security}>
            <IconPlate icon={Lock} color="#ffffff" background={danger} />
            <Text style={styles.securityTitle}>Security policy</Text>
          </View>
          <Text style={styles.note}>{securityLine(security.policy, security.sso)}</Text>
        </Panel>
      )}
      {edited && <RoleSheet role={edited === 'new' ? undefined : edited} onClose={() => setEdited(null)} />}
    </AdminPage>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.md },
  note: { ...typography.detail, lineHeight: 20, color: c.muted },
  security: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  securityTitle: { ...typography.name, flex: 1, color: c.text },
}));
