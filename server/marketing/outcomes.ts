import { type CampaignReport, DEFAULT_COMPLAINT_CEILING_BPS } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';
import { poolOf } from '../sending/pool';
import { changeSettings, settingsOf } from './settings';

/** What becomes of messages, in the order of the report. */
const OUTCOMES = ['delivered', 'open', 'click', 'holdout', 'bounce', 'complaint', 'failed'] as const;
export type Outcome = (typeof OUTCOMES)[number];

/** How often something happened on one day. */
type Total = { id: string; day: string; outcome: Outcome; count: number };

const totals = (org: Org) => org.records<Total>('campaign-outcome');

const DAY = 86_400_000;
const dayOf = (time: Date) => time.toISOString().slice(0, 10);

/** With less mail, a single complaint would stop everything. */
const LEAST_MAIL = 1000;

function countOf(org: Org, days: number, outcome: Outcome) {
  const from = dayOf(new Date(now().getTime() - (days - 1) * DAY));
  return totals(org)
    .where({ outcome }, { by: 'day', from })
    .reduce((sum, { count }) => sum + count, 0);
}

/** Counts what has happened to messages. When complaints reach the ceiling, sending pauses until somebody resumes it. */
export function countOutcome(org: Org, outcome: Outcome, more = 1) {
  const day = dayOf(now());
  const id = `${day} ${outcome}`;
  totals(org).put({ id, day, outcome, count: (totals(org).find(id)?.count ?? 0) + more });
  if (outcome !== 'complaint') return;
  const { complaintBps, delivered } = lastWeek(org);
  if (delivered >= LEAST_MAIL && (complaintBps ?? 0) >= DEFAULT_COMPLAINT_CEILING_BPS)
    changeSettings(org, { campaigns_paused: true });
}

function lastWeek(org: Org) {
  const delivered = countOf(org, 7, 'delivered');
  const complaints = countOf(org, 7, 'complaint');
  return { delivered, complaints, complaintBps: delivered > 0 ? (complaints / delivered) * 10_000 : null };
}

export function reportOutcomes(org: Org): CampaignReport {
  return {
    ...lastWeek(org),
    ceilingBps: DEFAULT_COMPLAINT_CEILING_BPS,
    paused: settingsOf(org).campaigns_paused,
    counts: OUTCOMES.map((status) => ({ status, n: countOf(org, 30, status) })).filter(({ n }) => n > 0),
    dedicatedIpStatus: poolOf(org).status,
    note: 'Opens are counted where mail programs load pictures.',
  };
}
