/** Who may read a portal or one of its pages. */
export const PORTAL_ACCESS_MODES = ['public', 'partner', 'internal'] as const;
export type PortalAccess = (typeof PORTAL_ACCESS_MODES)[number];

export const PORTAL_STATUSES = ['draft', 'live'] as const;

export const PORTAL_PAGE_STATUSES = ['draft', 'published'] as const;
export type PortalPageStatus = (typeof PORTAL_PAGE_STATUSES)[number];

/** The languages in which the server writes client libraries. */
export const PORTAL_SDK_LANGUAGES = ['typescript', 'python'] as const;
export type PortalSdkLanguage = (typeof PORTAL_SDK_LANGUAGES)[number];

export type PortalSite = {
  id: string;
  name: string;
  /** The last part of the public address, after "/read/". */
  slug: string;
  status: (typeof PORTAL_STATUSES)[number];
  accessMode: PortalAccess;
  guideCount: number;
  endpointCount: number;
  /** The state of the portal's pages and operations, in per cent. */
  health: number;
  description: string;
  /** The portal's own hostname, or an empty text. */
  domain: string;
  domainStatus?: string;
  domainDetail: string;
};

/** Whether everybody can read the portal. */
export const isOpen = ({ status, accessMode }: Pick<PortalSite, 'status' | 'accessMode'>) =>
  status === 'live' && accessMode === 'public';

/** The figures on what readers did, of one portal or of all. */
type PortalFigures = {
  pageViews30d: number;
  publishedPages: number;
  asksResolved: number;
  asksTotal: number;
  searchesMissed: number;
};

export type PortalOverview = PortalFigures & {
  portals: PortalSite[];
  attention?: { id: string; title: string; detail: string }[];
};

export type PortalInsights = PortalFigures & {
  draftPages: number;
  helpful: number;
  notHelpful: number;
  topPages?: { path: string; title: string; views: number }[];
};

export type PortalDocPage = {
  id: string;
  title: string;
  path: string;
  /** The text, in Markdown. */
  body: string;
  audience: PortalAccess;
  status: PortalPageStatus;
};

/** What the staff see of a portal, drafts included, with the page at the path that they asked for. */
export type PortalPreview = {
  pages: Pick<PortalDocPage, 'id' | 'title' | 'path' | 'status'>[];
  page?: Pick<PortalDocPage, 'title' | 'body'>;
};

export type PortalRedirect = { id: string; fromPath: string; toPath: string };

export type PortalImportResult = { created: number; updated: number; redirects: number };

/** A saved API specification, as the list shows it. */
export type PortalSpec = {
  id: string;
  version: string;
  operationCount: number;
  errorCount: number;
  warningCount: number;
};

type PortalOperation = { method: string; path: string };

export type PortalSpecDetail = PortalSpec & {
  operations: (PortalOperation & { summary: string; operationId: string })[];
  lint: (PortalOperation & { level: string; message: string; operationId?: string })[];
  serverUrl?: string;
};

export type PortalSdk = { id: string; language: PortalSdkLanguage; version: string; source: string };

export type PortalChangelogEntry = {
  id: string;
  version: string;
  title: string;
  body: string;
  /** What changed between the two specifications that the entry compares. */
  diff: (PortalOperation & { kind: string })[];
};

/** Pages under review together. */
export type PortalBranch = {
  id: string;
  name: string;
  /** A fingerprint of the texts of its pages, which changes with them. */
  texts: string;
  /** The state, which is "merged" in the end. */
  state: string;
  pageTitles: string[];
};

export type PortalReview = { id: string; authorName: string; decision: 'comment' | 'approve'; body: string };

export type PortalAskResult = {
  resolved: boolean;
  citations: { pageId: string; title: string; path: string; excerpt: string }[];
};
