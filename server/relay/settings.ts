/*
 * Keeps the relay settings of an organisation in one record, with defaults while there is none,
 * and meters address checks by month. Reading joins that record with the allowance and the state
 * of the dedicated IP. A patch goes three ways: the tier to the allowance, the IP to the pool and
 * the rest to the record, whose names are in snake case while the patch uses camel case.
 */
import type { output } from 'zod';

import { type patchRelaySettingsSchema, periodKey, type RelaySettings } from '@/shared';
import { countLabel } from '@/shared/basics/countLabel';

import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { allowanceOf, RELAY_TIERS, selectTier } from '../sending/allowance';
import { changePool, poolOf } from '../sending/pool';
import { asSent, asStored } from '../sending/settingNames';

type Stored = Pick<
  RelaySettings,
  'relay_paused' | 'tracking_default' | 'overage_enabled' | 'log_retention_extra' | 'validation_enabled'
> & { id: 'own' };

const settings = (org: Org) => org.records<Stored>('relay-settings');

const NEW: Stored = {
  id: 'own',
  relay_paused: false,
  tracking_default: false,
  overage_enabled: false,
  log_retention_extra: false,
  validation_enabled: false,
};

export const settingsOf = (org: Org): Stored => settings(org).find('own') ?? NEW;

/**
 * The first change stores the defaults with the change over them, so the record is complete from
 * then on.
 */
export const changeSettings = (org: Org, changes: Partial<Stored>) =>
  settings(org).put({ ...settingsOf(org), ...changes });

/** The meter of the address validation: its checks, month by month. */
const checks = (org: Org) => org.records<{ id: string; count: number }>('relay-address-check');
/**
 * The month is the id, so a new month starts at 0 without a reset.
 */
const checksNow = (org: Org) => checks(org).find(periodKey(now())) ?? { id: periodKey(now()), count: 0 };

export const countCheck = (org: Org) => checks(org).put({ ...checksNow(org), count: checksNow(org).count + 1 });

function allowanceWithChecks(org: Org) {
  const allowance = allowanceOf(org, 'relay');
  if (!settingsOf(org).validation_enabled) return allowance;
  const note = `${countLabel(checksNow(org).count, 'address check')} this month.`;
  return { ...allowance, catalogNote: `${allowance.catalogNote} ${note}` };
}

export function getSettings(org: Org): RelaySettings {
  const { id: _, ...about } = settingsOf(org);
  const allowance = allowanceWithChecks(org);
  const { status, warmupDay } = poolOf(org);
  return {
    ...about,
    allowance,
    relay_tier_key: allowance.selectedTierKey,
    offeredTiers: RELAY_TIERS,
    dedicated_ip_status: status,
    warmup_day: warmupDay,
    smtpListenerNote: 'Apps send over HTTPS. There is no SMTP listener.',
    dedicatedIpNote: 'A dedicated IP warms up for some weeks before it carries all of your mail.',
  };
}

function requestPool(org: Org, isWanted: boolean) {
  // Only none and requested can be changed here; once the status is another one, even a withdrawal
  // is refused.
  if (!['none', 'requested'].includes(poolOf(org).status))
    refuse(409, 'Your dedicated IP is in use already. The operators of the platform can take it back.');
  changePool(org, { status: isWanted ? 'requested' : 'none' });
}

export function patchSettings(org: Org, patch: output<typeof patchRelaySettingsSchema>) {
  const { tierKey, dedicatedIp, ...changes } = onNewest(asSent(getSettings(org)), patch);
  if (tierKey) selectTier(org, 'relay', tierKey);
  // False withdraws the request, and undefined leaves the pool as it is.
  if (dedicatedIp !== undefined) requestPool(org, dedicatedIp);
  // A refusal above ends the call before this write. asStored turns relayPaused back into
  // relay_paused.
  changeSettings(org, asStored(changes));
  return getSettings(org);
}
