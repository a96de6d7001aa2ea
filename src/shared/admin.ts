export type Organization = {
  name: string;
  legalName: string | null;
  industry: string | null;
  contactPhone: string | null;
  country: string | null;
  stateRegion: string | null;
  address: string | null;
  locale: string;
  timezone: string;
  /** Where the organisation's data is stored. */
  region: string | null;
  currency?: string;
  /** The state: "active", "suspended", or anything else while it is pending. */
  status: string;
};

export type OrgStats = {
  users: number;
  activeUsers: number;
  roles: number;
  domains: number;
  verifiedDomains: number;
  modulesEnabled: number;
  plan: string;
};

export type CurrencyInfo = { code: string; name: string; exponent?: number; symbol: string };

/** A module of the catalogue as the organisation has it. */
export type ProductModule = {
  key: string;
  label: string;
  enabled: boolean;
  /** The state: "live", or anything else for an app to come. */
  status: string;
  /** Who may use the app. */
  userIds: string[];
};

/** A category of the module catalogue as the organisation has it. */
export type ProductCategory = {
  category: string;
  core: boolean;
  enabled: boolean;
  selectionMode: string;
  modules?: ProductModule[];
  moduleLabels: string[];
};

export type AdminUser = {
  id: string;
  email: string;
  fullName: string;
  status: 'active' | 'invited' | 'disabled';
  /** The keys of the roles: "owner", "admin", "member" or others. */
  roles: string[];
  /** The Relay credentials that they have made, which outlast them until somebody revokes these. */
  relayKeys: string[];
  /** The addresses of theirs that Relay tells of each message, and to whom it goes, until somebody deletes these. */
  relayWebhooks: string[];
};

/** How a person gets back in: by a link to another address, or by a password that the administrator passes on. */
export type PasswordResetResult = { mode?: string; to?: string; password?: string };

export type MailGroup = {
  id: string;
  name: string;
  email: string;
  memberCount: number;
  /** Who may write to the group. */
  visibility: 'internal' | 'global';
  enabled: boolean;
};

export type AdminRole = {
  id: string;
  key: string;
  name: string;
  description: string | null;
  permissions: string[];
  memberCount: number;
  /** Part of every organisation, so it cannot be deleted. */
  isSystem: boolean;
};

export type AdminPermission = { key: string; category: string; description: string };

export type OrgDomain = {
  id: string;
  domain: string;
  verified: boolean;
  isPrimary: boolean;
  /** Whether the DNS records for mail are right. Missing until somebody has checked them. */
  mailDnsOk?: boolean | null;
};

/** A record that the organisation publishes at its DNS provider. */
export type DnsRecordHint = { type: string; host: string; value: string; priority?: number | null; note?: string };

/** An address of the organisation's own that serves one of its apps. */
export type CustomHostname = {
  id: string;
  hostname: string;
  moduleKey: string;
  /** The website or the store behind the address. */
  resourceId: string | null;
  dnsVerified: boolean;
  /** The state of the certificate: "active", "failed", or anything else while it is pending. */
  certStatus: string;
  cnameTarget: string;
};

export type MappableModule = { key: string; label: string };

export type SecurityPolicy = {
  passwordMinLength: number;
  passwordRequireMixedCase: boolean;
  passwordRequireNumber: boolean;
  passwordRequireSymbol: boolean;
  mfaRequired: boolean;
  /** After how many minutes of rest a session ends. With 0 it never does. */
  sessionIdleMinutes: number;
};

export type SsoSettings = { enabled: boolean; type?: 'saml' | 'oidc' | null };
