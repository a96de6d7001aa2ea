import type { DnsRecordHint } from './admin';
import type { DedicatedIpStatus, SendAllowance, SuppressionStream } from './sending';

/** What an application may do with a key. */
export const RELAY_KEY_SCOPES = ['send', 'read'] as const;
export type RelayKeyScope = (typeof RELAY_KEY_SCOPES)[number];

/** Words of marketing mail, which Relay refuses. */
export const RELAY_PROMOTION_PATTERNS = [
  /\b\d{1,3}\s*%\s*off\b/i,
  /\bdiscount\b/i,
  /\bcoupon\b/i,
  /\bpromo(?:tion|tional)? code\b/i,
  /\byou might also like\b/i,
  /\bunsubscribe from this newsletter\b/i,
  /\blimited[- ]time offer\b/i,
  /\bshop now\b/i,
  /\bnewsletter\b/i,
];

/** The words that make a message marketing mail, or null. The first pattern decides, wherever it matches. */
export function relayPromotionHit(subject: string, body: string) {
  const message = `${subject}\n${body}`;
  return RELAY_PROMOTION_PATTERNS.map((pattern) => message.match(pattern)?.[0]).find(Boolean) ?? null;
}

/** A credential in the answer to its creation, the only one that tells the secret. */
export type WithSecret<Credential> = Credential & { secret: string };

/**
 * Who has made something that goes on working without them: after they have left, while they are disabled, and when
 * their role no longer lets them write to people outside.
 */
export type RelayMade = { madeBy?: { name: string; standing: 'here' | 'left' | 'disabled' | 'barred' } };

export type RelayKey = RelayMade & {
  id: string;
  label: string;
  prefix: string;
  scopes: RelayKeyScope[];
  revokedAt: string | null;
};

export type RelaySmtpCredential = RelayMade & { id: string; username: string; revokedAt: string | null };

export type RelayWebhook = RelayMade & { id: string; url: string; enabled: boolean };

export type RelayTier = { tierKey: string; includedEmails: number; monthlyUsdCents: number };

export type RelaySettings = {
  allowance: SendAllowance;
  relay_paused: boolean;
  smtpListenerNote: string;
  dedicatedIpNote: string;
  dedicated_ip_status: DedicatedIpStatus;
  warmup_day: number;
  /** Whether one-off sends track opens and clicks. Templates have a switch of their own. */
  tracking_default: boolean;
  overage_enabled: boolean;
  log_retention_extra: boolean;
  validation_enabled: boolean;
  relay_tier_key: string;
  offeredTiers: RelayTier[];
};

/** A row of the activity log. */
export type RelayMessage = { id: string; subject: string; recipient: string; sandbox: boolean; status: string };

/** How many rows of the log are shown, the latest. A shop may send as many in a day. */
export const RELAY_LOG_ROWS = 1000;

export type RelayTemplate = {
  id: string;
  name: string;
  subject: string;
  html: string;
  text: string;
  tracking: boolean;
  fromLocal: string;
  /** Earlier versions, the latest first. */
  versions?: { subject: string; html: string; text: string }[];
};

export type RelayDomain = {
  id: string;
  domain: string;
  verifiedAt: string | null;
  verifyNote: string;
  vmc: string;
  poolNote: string;
  records: DnsRecordHint[];
};

export type RelaySuppression = {
  /** The address, masked with "•" where the person may not know it. */
  email: string;
  stream: SuppressionStream;
  /** The reason: "manual" when somebody added it by hand. */
  reason: string;
};
