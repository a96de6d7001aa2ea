import {
  DEFAULT_MEET_ORG_SETTINGS,
  isAdminUser,
  type MeetOrgSettings,
  type MeetSettings,
  type SessionUser,
} from '@/shared';

import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

const settings = (org: Org) => org.records<MeetSettings & { id: 'meet' }>('meet-settings');

export function meetSettings(org: Org): MeetSettings {
  const { id, ...changed } = settings(org).find('meet') ?? { id: 'meet' };
  return { ...DEFAULT_MEET_ORG_SETTINGS, ...changed };
}

export function updateMeetSettings(org: Org, { roles }: SessionUser, input: MeetOrgSettings): MeetSettings {
  if (!isAdminUser(roles)) refuse(403, 'Only administrators can change how the organization meets.');
  const before = meetSettings(org);
  settings(org).put({ ...before, ...onNewest(before, input), id: 'meet' });
  return meetSettings(org);
}
