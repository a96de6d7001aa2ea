import type { AdminRole, OrgDomain } from '@/shared/admin';
import { isEmail } from '@/shared/basics/isEmail';
import type { InviteUser } from '@/shared/requests';

export type Invite = { localPart: string; fullName: string; contactEmail: string; role: string };

export const NO_INVITE: Invite = { localPart: '', fullName: '', contactEmail: '', role: 'member' };

/** The roles that somebody new can get. Nobody is invited as an owner. */
export function roleChoices(roles: AdminRole[]): string[] {
  const own = roles.map(({ key }) => key).filter((key) => key !== 'owner');
  return [...new Set(['member', 'admin', ...own])].slice(0, 8);
}

/** The domain in which new mailboxes are made. */
export const inviteDomain = (domains: OrgDomain[]) =>
  (domains.find(({ isPrimary, verified }) => isPrimary && verified) ?? domains.find(({ verified }) => verified))
    ?.domain;

export function readInvite({ localPart, fullName, contactEmail, role }: Invite): InviteUser {
  const email = contactEmail.trim().toLowerCase();
  return {
    localPart: localPart.trim().toLowerCase(),
    fullName: fullName.trim(),
    roles: [role],
    ...(email && { contactEmail: email }),
  };
}

/** Says what an invitation has done. Only a contact address can be written to before somebody has a password. */
export const invited = ({ contactEmail }: Invite, domain = ''): [title: string, message: string] =>
  contactEmail.trim()
    ? ['Invite sent', `Mailbox on @${domain}`]
    : [
        'Mailbox made',
        `Mailbox on @${domain}. No mail went out, since there is no contact email: choose the person, then Reset password, and pass the password on.`,
      ];

type Check = [title: string, message: string, isFaulty: (invite: InviteUser, domain?: string) => boolean];

const CHECKS: Check[] = [
  ['Missing fields', 'Local part and full name are required.', (i) => !i.localPart || !i.fullName],
  [
    'Invalid mailbox',
    'Local part must start and end with a letter or number (dots, dashes, plus allowed in between).',
    (i) => !/^[a-z0-9](?:[a-z0-9._+-]{0,62}[a-z0-9])?$/.test(i.localPart),
  ],
  ['Invalid name', 'Full name must be at least 2 characters.', (i) => i.fullName.length < 2],
  [
    'Invalid contact email',
    'Enter a valid email or leave contact email blank.',
    (i) => !!i.contactEmail && !isEmail(i.contactEmail),
  ],
  [
    'No domain',
    'Add and verify an organization domain in Admin before inviting users.',
    (_, domain) => domain === undefined,
  ],
];

/** The first thing that keeps an invitation from being sent. */
export const inviteFault = (invite: InviteUser, domain?: string) =>
  CHECKS.find(([, , isFaulty]) => isFaulty(invite, domain));

/** The roles of somebody with the administrator's added, or taken away. */
export function toggledAdmin(roles: string[]): string[] {
  const others = roles.includes('admin')
    ? roles.filter((role) => role !== 'admin')
    : [...roles.filter((role) => role !== 'member'), 'admin'];
  return others.length > 0 ? others : ['member'];
}
