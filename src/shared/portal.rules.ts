import { z } from 'zod';

import { SLUG, text, trimmed, withContent } from './fields.rules';
import { PORTAL_ACCESS_MODES, PORTAL_PAGE_STATUSES, PORTAL_SDK_LANGUAGES, PORTAL_STATUSES } from './portal';

export const portalAccessSchema = z.enum(PORTAL_ACCESS_MODES);
export const portalStatusSchema = z.enum(PORTAL_STATUSES);
export const portalPageStatusSchema = z.enum(PORTAL_PAGE_STATUSES);

const slug = trimmed(2, 48).toLowerCase().regex(SLUG, 'Use lowercase letters, numbers, and hyphens.');
const path = trimmed(0, 160).regex(/^\/[A-Za-z0-9/_.~-]*$/, 'A path starts with / and has no spaces.');
const hostname = trimmed(0, 253).regex(/^[a-z0-9.-]*$/i, 'Enter a hostname, not a URL.');
const name = trimmed(1, 80);
const version = trimmed(1, 40);
const labels = z.array(trimmed(1, 40)).max(12);
const question = trimmed(2, 500);

export const createPortalSchema = z.object({
  name,
  slug,
  description: trimmed(0, 400).optional(),
  accessMode: portalAccessSchema.optional(),
});
export type CreatePortal = z.input<typeof createPortalSchema>;

export const updatePortalSchema = z.object({
  name: name.optional(),
  slug: slug.optional(),
  description: trimmed(0, 400).optional(),
  domain: hostname.optional(),
  accessMode: portalAccessSchema.optional(),
  status: portalStatusSchema.optional(),
  accent: trimmed()
    .regex(/^#[0-9a-fA-F]{6}$/)
    .optional(),
  versions: labels.optional(),
  languages: labels.optional(),
  products: labels.optional(),
  blockPublishOnLint: z.boolean().optional(),
});
export type UpdatePortal = z.input<typeof updatePortalSchema>;

export const savePortalPageSchema = z.object({
  title: trimmed(1, 140),
  path,
  body: text(0, 100_000),
  audience: portalAccessSchema.optional(),
  status: portalPageStatusSchema.optional(),
});
export type SavePortalPage = z.input<typeof savePortalPageSchema>;

export const savePortalSpecSchema = z.object({ version, document: trimmed(2, 400_000) }).register(withContent);
export type SavePortalSpec = z.input<typeof savePortalSpecSchema>;

export const createPortalChangelogSchema = z.object({
  version,
  title: trimmed(1, 140),
  body: text(0, 20_000).optional(),
  fromSpecId: trimmed(0, 80).optional(),
  toSpecId: trimmed(0, 80).optional(),
});
export type CreatePortalChangelog = z.input<typeof createPortalChangelogSchema>;

export const createPortalBranchSchema = z.object({ name, pageIds: z.array(trimmed(8, 80)).max(50).optional() });
export type CreatePortalBranch = z.input<typeof createPortalBranchSchema>;

export const portalReviewSchema = z.object({ body: trimmed(1, 4000), decision: z.enum(['comment', 'approve']) });
export type AddPortalReview = z.input<typeof portalReviewSchema>;

export const portalAskSchema = z.object({ question });

export const portalDraftSchema = z.object({ question: question.optional() });

export const portalSdkSchema = z.object({ language: z.enum(PORTAL_SDK_LANGUAGES) });

export const portalImportSchema = z.object({ markdown: trimmed(1, 400_000) }).register(withContent);

/** What a reader of a public portal did. */
export const portalPublicEventSchema = z.object({
  kind: z.enum(['view', 'feedback', 'search']),
  path: trimmed(0, 160).optional(),
  query: trimmed(0, 200).optional(),
  helpful: z.boolean().optional(),
  hits: z.int().min(0).max(1000).optional(),
});
