/*
 * Keeps the choices of an organisation in one record and lays them over the defaults at each read,
 * so that a setting without a stored choice follows its default.
 */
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

const settings = (org: Org) => org.records<Partial<MeetSettings> & { id: 'meet' }>('meet-settings');

/** The settings that an administrator has chosen. */
export function chosenSettings(org: Org): Partial<MeetSettings> {
  const { id, ...chosen } = settings(org).find('meet') ?? { id: 'meet' };
  return chosen;
}

export const meetSettings = (org: Org): MeetSettings => ({ ...DEFAULT_MEET_ORG_SETTINGS, ...chosenSettings(org) });

export function updateMeetSettings(org: Org, { roles }: SessionUser, input: MeetOrgSettings): MeetSettings {
  if (!isAdminUser(roles)) refuse(403, 'Only administrators can change how the organization meets.');
  // The id comes last, so no input can replace the key.
  settings(org).put({ ...chosenSettings(org), ...onNewest(meetSettings(org), input), id: 'meet' });
  return meetSettings(org);
}
