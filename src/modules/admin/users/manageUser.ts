import { goingOnFrom } from '@/api/goesOnFrom';
import { useAuthStore } from '@/session/auth.store';
import { refreshSession } from '@/session/refreshSession';
import type { AdminUser } from '@/shared/admin';
import { memberName } from '@/shared/directory';
import type { UpdateUser } from '@/shared/requests';
import { alert, confirm, menu } from '@/ui/dialogs';

import { told, useAdminStore } from '../admin.store';
import { toggledAdmin } from './invite';

/** Offers what can be done with somebody. A new password goes to whoever shows it, and is kept nowhere. */
export function manageUser(user: AdminUser, onPassword: (password: string) => void) {
  const { id, email, status, roles } = user;
  const { updateUser, removeUser, resetPassword } = useAdminStore.getState();
  const isMe = id === useAuthStore.getState().user?.id;
  const isActive = status === 'active';

  const update = async (changes: UpdateUser) => {
    await updateUser(id, changes);
    if (isMe) await refreshSession();
  };
  const reset = async () => {
    const { mode, to, password = '' } = await resetPassword(id);
    if (mode === 'email') alert('Reset sent', `Link emailed to alternative address:\n${to}`);
    else onPassword(password);
  };
  const toggleAdmin = () =>
    roles.includes('owner')
      ? alert('Owner', 'Cannot change owner role here.')
      : told(update(goingOnFrom({ roles }, { roles: toggledAdmin(roles) })));
  const remove = async () => {
    if (await confirm({ title: 'Remove user?', message: email, action: 'Remove' })) await removeUser(user);
  };

  const choices = [
    {
      label: isActive ? 'Disable' : 'Enable',
      onPress: () => told(update({ status: isActive ? 'disabled' : 'active' })),
    },
    { label: 'Reset password', onPress: () => told(reset()) },
    { label: 'Toggle admin role', onPress: toggleAdmin },
  ];
  const removal = { label: 'Remove user', danger: true, onPress: () => told(remove()) };
  menu(isMe ? choices : [...choices, removal], memberName(user), email);
}
