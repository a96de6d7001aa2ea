import type { CampaignReport } from '@/shared';
import { DAY, HOUR } from '@/shared/basics/durations';

import { fromNow, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { complaintRate } from '../sending/complaints';
import { poolOf } from '../sending/pool';
import { changeSettings, settingsOf } from './settings';

/** What becomes of messages, in the order of the report. */
const OUTCOMES = ['delivered', 'open', 'click', 'holdout', 'bounce', 'complaint', 'failed'] as const;
export type Outcome = (typeof OUTCOMES)[number];

/** How often something happened on one day. */
type Total = { id: string; day: string; outcome: Outcome; count: number };

const totals = (org: Org) => org.records<Total>('campaign-outcome');

const dayOf = (time: Date) => time.toISOString().slice(0, 10);

function countOf(org: Org, days: number, outcome: Outcome) {
  const from = dayOf(fromNow(-(days - 1) * DAY));
  return totals(org)
    .where({ outcome }, { by: 'day', from })
    .reduce((sum, { count }) => sum + count, 0);
}

/**
 * Counts what has happened to messages. When complaints reach the ceiling, sending pauses until they have dropped, or
 * somebody resumes it.
 */
export function countOutcome(org: Org, outcome: Outcome, more = 1) {
  const day = dayOf(now());
  const id = `${day} ${outcome}`;
  totals(org).put({ id, day, outcome, count: (totals(org).find(id)?.count ?? 0) + more });
  if (outcome !== 'complaint' || !lastWeek(org).isTooHigh) return;
  changeSettings(org, { campaigns_paused: true });
  watchComplaints(org);
}

const lastWeek = (org: Org) => complaintRate(countOf(org, 7, 'delivered'), countOf(org, 7, 'complaint'));

/** The job that delivers what is due. Whoever ends a pause begins with it. */
export const DELIVERY = 'deliver marketing mail';
const WATCH = 'resume sending once complaints have dropped';

export const watchComplaints = (org: Org) => org.schedule(WATCH, fromNow(HOUR), {});

onDue(WATCH, (org) => {
  if (!settingsOf(org).campaigns_paused) return;
  const { complaintBps, ceilingBps } = lastWeek(org).figures;
  if (complaintBps !== null && complaintBps >= ceilingBps) return watchComplaints(org);
  changeSettings(org, { campaigns_paused: false });
  org.schedule(DELIVERY, now(), {});
});

export function reportOutcomes(org: Org): CampaignReport {
  return {
    ...lastWeek(org).figures,
    paused: settingsOf(org).campaigns_paused,
    counts: OUTCOMES.map((status) => ({ status, n: countOf(org, 30, status) })).filter(({ n }) => n > 0),
    dedicatedIpStatus: poolOf(org).status,
    note: 'Opens are counted where mail programs load pictures.',
  };
}
