/*
 * Keeps an organisation's marketing settings in one record and works out the rest on reading. Both
 * getSettings and changeSettings start from settingsOf, which falls back on defaults. A patch is
 * compared and checked in patchSettings before changeSettings stores it; changeSettings itself
 * checks nothing.
 */
import type { output } from 'zod';

import {
  APPROVAL_STAYS,
  type CampaignSettings,
  isAdminUser,
  type patchCampaignSettingsSchema,
  type SessionUser,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { onNewest } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { allowanceOf, selectTier } from '../sending/allowance';
import { asSent, asStored } from '../sending/settingNames';
import { memberships, onLists } from './people';

/**
 * The allowance and the seat note are left out because getSettings adds them on each read.
 */
type Stored = Omit<CampaignSettings, 'allowance' | 'seatNote'> & {
  id: 'own';
  frequency_cap_hours: number;
};

const settings = (org: Org) => org.records<Stored>('marketing-settings');

/**
 * Holds until a first change is stored. With a cap of 16 hours, somebody last written to at 08:00
 * gets nothing more before midnight. Quiet hours of null hold no mail back.
 */
const NEW: Stored = {
  id: 'own',
  campaigns_paused: false,
  double_opt_in: false,
  approval_required: false,
  overage_enabled: false,
  ai_opt_in: false,
  frequency_cap_hours: 16,
  quiet_start: null,
  quiet_end: null,
};

export const settingsOf = (org: Org): Stored => settings(org).find('own') ?? NEW;

/**
 * The first change stores the defaults along with it. A key that is left out keeps its value, but
 * one given as undefined replaces it.
 */
export const changeSettings = (org: Org, changes: Partial<Stored>): Stored =>
  settings(org).put({ ...settingsOf(org), ...changes });

/** The name by which readers know the organisation. */
export const senderName = (org: Org) => settingsOf(org).from_name || organizationOf(org).name;

/** The month's allowance. Whoever is on no list any more gets nothing, and costs nothing. */
export const campaignAllowance = (org: Org) =>
  allowanceOf(org, 'campaigns', memberships(org).variety('subscriberId', onLists(org)));

export function getSettings(org: Org): CampaignSettings {
  const { id: _, ...about } = settingsOf(org);
  return {
    ...about,
    allowance: campaignAllowance(org),
    seatNote: 'Everybody in your organisation takes a seat, with or without Campaigns. Sending is counted apart.',
  };
}

export function patchSettings(org: Org, user: SessionUser, input: output<typeof patchCampaignSettingsSchema>) {
  // The tier is taken out of the patch because selectTier keeps it, not this record.
  const { tierKey, ...patch } = onNewest(asSent(getSettings(org)), input);
  const { from_name = '', approval_required } = settingsOf(org);
  // Whoever is typed into a sign-up form reads this name in their letter.
  if ((patch.fromName ?? from_name) !== from_name) checkPermission(org, user, 'mail.outside');
  // Only switching approval off while it is on takes an admin. A patch that does not name it
  // passes.
  if (patch.approvalRequired === false && approval_required && !isAdminUser(user.roles)) refuse(403, APPROVAL_STAYS);
  if (tierKey) selectTier(org, 'campaigns', tierKey);
  const { quiet_start, quiet_end } = changeSettings(org, asStored(patch));
  if (!quiet_start !== !quiet_end) refuse(400, 'Set both quiet hours, or clear both.');
  // Reads everything again, so that the allowance is worked out after a change of tier.
  return getSettings(org);
}
