import type { AdminPermission, AdminRole, SecurityPolicy, SsoSettings } from '@/shared/admin';
import { alphabetical } from '@/shared/basics/lists';

/** The catalogue by its categories, in the order of their names. */
export function permissionGroups(permissions: AdminPermission[]) {
  const categories = alphabetical([...new Set(permissions.map(({ category }) => category))], String);
  return categories.map((category) => ({
    category,
    permissions: permissions.filter((permission) => permission.category === category),
  }));
}

/** How much of the catalogue a role holds, in whole per cent. */
export function shareOf({ permissions }: Pick<AdminRole, 'permissions'>, total: number) {
  const held = permissions.length;
  return Math.round(100 * Math.min(1, held / (total || held || 1)));
}

const joined = ([first = '', ...rest]: string[]) => {
  const last = rest.pop();
  if (last === undefined) return first;
  return rest.length === 0 ? `${first} and ${last}` : `${[first, ...rest].join(', ')}, and ${last}`;
};

/** Who holds every permission, or how many each role has. */
export function rolesSummary(roles: AdminRole[], total: number) {
  const full = roles.filter(({ permissions }) => permissions.length >= total).map(({ name }) => name);
  const held =
    full.length > 0
      ? `${joined(full)} ${full.length === 1 ? 'holds' : 'hold'} all ${total} permissions.`
      : roles.map(({ name, permissions }) => `${name}: ${permissions.length} of ${total}`).join(' · ');
  return `${held} System roles can be viewed and edited, not deleted.`;
}

export function securityLine(policy: SecurityPolicy, sso: SsoSettings | null) {
  const { passwordMinLength, sessionIdleMinutes, mfaRequired } = policy;
  return [
    `Minimum password length ${passwordMinLength}`,
    sessionIdleMinutes === 0 ? 'no idle timeout' : `idle timeout ${sessionIdleMinutes} min`,
    mfaRequired ? 'MFA required' : 'MFA not required',
    ...(sso ? [`SSO ${sso.enabled ? (sso.type ?? 'on') : 'off'}`] : []),
  ].join(' · ');
}
