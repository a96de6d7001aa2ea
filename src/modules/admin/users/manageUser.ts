import { goingOnFrom } from '@/api/goesOnFrom';
import { useAuthStore } from '@/session/auth.store';
import { refreshSession } from '@/session/refreshSession';
import type { AdminUser } from '@/shared/admin';
import { memberName } from '@/shared/directory';
import type { UpdateUser } from '@/shared/requests';
import { alert, confirm, menu } from '@/ui/dialogs/dialogs';

import { told, useAdminStore } from '../admin.store';
import { toggledAdmin } from './invite';

/** Why the signed-in person may do nothing with somebody, or undefined. */
function refusalFor({ roles }: AdminUser) {
  const { user: me } = useAuthStore.getState();
  const isAbove = roles.includes('owner') && !me?.roles.includes('owner');
  return me?.refusals?.['people.manage'] ?? (isAbove ? 'Only an owner can change an owner.' : undefined);
}

/**
 * Names what somebody has made in Relay and what goes on without them, so that nobody shuts out only the person. An older
 * server does not know of it.
 */
const outlastingOf = ({ relayKeys = [], relayWebhooks = [] }: Partial<AdminUser>) =>
  [
    relayKeys.length > 0 && `Their Relay keys work until somebody revokes them: ${relayKeys.join(', ')}`,
    relayWebhooks.length > 0 &&
      `Their webhooks read who gets mail from Relay, until somebody deletes them: ${relayWebhooks.join(', ')}`,
  ]
    .filter(Boolean)
    .join('\n\n');

/** Offers what can be done with somebody. A new password goes to whoever shows it, and is kept nowhere. */
export function manageUser(user: AdminUser, onPassword: (password: string) => void) {
  const refusal = refusalFor(user);
  if (refusal) return alert(memberName(user), refusal);
  const { id, email, status, roles } = user;
  const { updateUser, removeUser, resetPassword } = useAdminStore.getState();
  const isMe = id === useAuthStore.getState().user?.id;
  const isActive = status === 'active';
  const outlasting = outlastingOf(user);

  const update = async (changes: UpdateUser) => {
    await updateUser(id, changes);
    if (isMe) await refreshSession();
  };
  /** Asks before people shut themselves out, since only somebody else can undo that. */
  const shutOut = async (changes: UpdateUser, action: string, message: string) => {
    if (!isMe || (await confirm({ title: `${action}?`, message, action }))) await update(changes);
  };
  const disable = async () => {
    if (!isMe && outlasting && !(await confirm({ title: 'Disable user?', message: outlasting, action: 'Disable' })))
      return;
    const message = 'You are signed out at once, until somebody else enables you.';
    await shutOut({ status: 'disabled' }, 'Disable yourself', message);
  };
  const reset = async () => {
    const { mode, to, password = '' } = await resetPassword(id);
    if (mode === 'email') alert('Reset sent', `Link emailed to alternative address:\n${to}`);
    else onPassword(password);
  };
  const toggleAdmin = async () => {
    const changes = goingOnFrom({ roles }, { roles: toggledAdmin(roles) });
    if (roles.includes('owner')) alert('Owner', 'Cannot change owner role here.');
    else if (!roles.includes('admin')) await update(changes);
    else
      await shutOut(
        changes,
        'Give up the role',
        'This console closes, until somebody else makes you an administrator.',
      );
  };
  const remove = async () => {
    const message = [email, outlasting].filter(Boolean).join('\n\n');
    if (await confirm({ title: 'Remove user?', message, action: 'Remove' })) await removeUser(user);
  };

  const choices = [
    isActive
      ? { label: 'Disable', onPress: () => told(disable()) }
      : { label: 'Enable', onPress: () => told(update({ status: 'active' })) },
    { label: 'Reset password', onPress: () => told(reset()) },
    { label: 'Toggle admin role', onPress: () => told(toggleAdmin()) },
  ];
  const removal = { label: 'Remove user', danger: true, onPress: () => told(remove()) };
  menu(isMe ? choices : [...choices, removal], memberName(user), email);
}
