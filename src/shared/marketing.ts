import type { DedicatedIpStatus, SendAllowance } from './sending';

/** The least audience for a best hour to send. Fewer recipients tell nothing about it. */
export const SEND_TIME_MIN_AUDIENCE = 1000;

export const FLOW_TRIGGERS = ['joined', 'date', 'opened', 'clicked', 'unsubscribed'] as const;
export type FlowTrigger = (typeof FLOW_TRIGGERS)[number];

export const FLOW_TRIGGER_LABELS: Record<FlowTrigger, string> = {
  joined: 'Someone joins a list',
  date: 'A date on their profile',
  opened: 'Someone opens',
  clicked: 'Someone clicks',
  unsubscribed: 'Someone unsubscribes',
};

export type Campaign = {
  id: string;
  name: string;
  subject: string;
  subjectB?: string;
  html: string;
  /** The message's blocks as JSON. */
  blocksJson: string;
  audienceId: string | null;
  samplePct: number;
  holdoutPct: number;
  /** The sender's address before the "@". */
  fromLocal: string;
  rssUrl: string | null;
  sendTimeTest: boolean;
  status: 'draft' | 'approved' | 'scheduled' | 'sent';
};

/** What the server finds amiss in a campaign that it saved all the same. */
export type CampaignIssue = { detail: string };

export type SavedCampaign = Pick<Campaign, 'id'> & { status?: Campaign['status']; issues?: CampaignIssue[] };

export type CampaignPreview = { html: string; issues: CampaignIssue[] };

export type CampaignNote = { id: string; body: string };

/** How the mail of one product fared: complaints over 7 days, outcomes over 30. */
export type CampaignReport = {
  /** The complaint rate in basis points, or null when no mail was accepted. */
  complaintBps: number | null;
  /** The complaint rate at which sending pauses, in basis points. */
  ceilingBps: number;
  paused: boolean;
  delivered: number;
  complaints: number;
  counts: { status: string; n: number }[];
  dedicatedIpStatus: DedicatedIpStatus;
  note?: string;
};

/** Whoever needs an approval could else switch it off, send, and switch it on again. */
export const APPROVAL_STAYS =
  'Only an administrator can switch this off, since it holds for everybody who writes mail.';

export type CampaignSettings = {
  campaigns_paused: boolean;
  double_opt_in: boolean;
  approval_required: boolean;
  overage_enabled: boolean;
  ai_opt_in: boolean;
  legal_name?: string;
  from_name?: string;
  postal_address?: string;
  brand_color?: string;
  brand_logo_url?: string;
  frequency_cap_hours?: number;
  quiet_start: string | null;
  quiet_end: string | null;
  allowance: SendAllowance;
  seatNote?: string;
};

export type MarketingAudience = {
  id: string;
  name: string;
  /** The people of the list that a campaign reaches, as JSON: everybody, or those with one of its tags. */
  segmentJson: string;
  members: number;
};

export type MarketingContact = {
  id: string;
  email: string;
  status: 'subscribed' | 'pending' | 'unsubscribed' | 'bounced' | 'suppressed';
  fields?: Record<string, string>;
  tags?: string[];
};

export type AddedContact = { added: boolean; reason?: string };

export type ImportedContacts = {
  imported: number;
  skipped: number;
  /** Further remarks on the table, in whole sentences. */
  notes?: string[];
};

export type FlowStep =
  | { type: 'wait'; hours: number }
  | { type: 'send'; subject: string; html: string }
  | { type: 'branch'; tag: string }
  | { type: 'webhook'; url: string };

export type FlowDefinition = {
  /** What starts the flow. Without an audience, people of any list do. */
  trigger: { type: FlowTrigger; audienceId?: string; dateField?: string };
  steps: FlowStep[];
};

export type MarketingFlow = {
  id: string;
  name: string;
  enabled: boolean;
  /** A FlowDefinition as JSON. */
  definitionJson: string;
};

export type SignupForm = {
  id: string;
  name: string;
  consentText: string;
  audienceId: string;
  /** The page that carries the form. */
  landingUrl?: string;
  /** The address to which that page posts. */
  endpoint?: string;
};
