import { countLabel } from '@/shared/basics/countLabel';

const STATUSES: Record<string, string> = {
  // Campaigns
  draft: 'Draft',
  approved: 'Ready to send',
  scheduled: 'Scheduled',
  sent: 'Sent',
  // People
  subscribed: 'Subscribed',
  pending: 'Waiting to confirm',
  unsubscribed: 'Unsubscribed',
  bounced: 'Bounced',
  suppressed: 'Suppressed',
  // Messages
  accepted: 'Accepted',
  delivered: 'Delivered',
  complaint: 'Complaint',
  holdout: 'Held out',
  failed: 'Failed',
  open: 'Opened',
  click: 'Clicked',
  bounce: 'Bounced',
};

const POOLS: Record<string, string> = {
  none: 'Shared pool',
  requested: 'Dedicated address requested',
  warming: 'Dedicated address warming up',
  ready: 'Dedicated address ready',
};

const look = (table: Record<string, string>, key: string) => (Object.hasOwn(table, key) ? table[key] : undefined);

/** What the state of a campaign, a person or a message is called. */
export const statusLabel = (status: string) => look(STATUSES, status.toLowerCase()) ?? status;

export const poolLabel = (status: string) => look(POOLS, status) ?? status;

/** Basis points as a percentage: 125 is "1.25%". */
export const bpsLabel = (bps: number) => `${(bps / 100).toFixed(2)}%`;

export const grouped = (count: number) => count.toLocaleString();

/** How much of a whole something fills, in per cent. */
export const share = (part: number, whole: number) =>
  whole > 0 ? Math.min(100, Math.max(0, (part / whole) * 100)) : 0;

/** The scale of the complaint meter. The larger of rate and pause line ends at the same place, whatever they are. */
export function complaintScale({ complaintBps, ceilingBps }: { complaintBps: number | null; ceilingBps: number }) {
  const [rate, line] = [(complaintBps ?? 0) / 100, ceilingBps / 100];
  const scale = Math.max(rate, line, 0.01) * 1.35;
  return { fill: share(rate, scale), mark: Math.min(98, share(line, scale)) };
}

/** Tags as people type them, with commas in between. */
export const splitTags = (text: string) => text.split(',').flatMap((tag) => tag.trim() || []);

export const peopleLabel = (count: number) => countLabel(count, 'person', 'people');
