/*
 * Checks what is sent about websites: their settings and theme, their pages, the templates put on
 * them, and the forms and tickets that visitors send in. The navigation and theme schemas are
 * pieces that the settings reuse. Statuses and template ids come from the lists in site, so an
 * entry added there is accepted here as well.
 */
import { z } from 'zod';

import { anyValue, named, page, SLUG, text, trimmed, uuid, visitorName, withContent } from './fields.rules';
import { SITE_PAGE_STATUSES, SITE_TEMPLATE_IDS } from './site';

/**
 * Empty, or lower-case words and digits joined by single slashes or hyphens. "guides/first-lamp"
 * passes; "/guides", "guides/" and "a//b" don't.
 */
const PATH = /^$|^[a-z0-9]+(?:[/-][a-z0-9]+)*$/;

const color = () => text(1, 64);
const siteId = () => text(1, 80);
/**
 * Takes a full URL, an empty text, null or nothing. A bare file name such as "favicon.png" is
 * refused.
 */
const picture = () => z.union([z.url(), z.literal('')]).nullish();

export const siteThemeTokensSchema = z.object({
  primary: color(),
  secondary: color(),
  background: color(),
  surface: color(),
  text: color(),
  muted: color(),
  fontHeading: text(1, 200),
  fontBody: text(1, 200),
  radius: text(1, 32),
});

/** An entry of a website's navigation, with entries of its own. */
export const siteNavItemSchema = z.object({
  id: text(1, 64),
  label: trimmed(1, 120),
  href: trimmed(1, 2000),
  pageId: text(1, 80).nullable(),
  // A getter, because the schema refers to itself: a plain property would read siteNavItemSchema
  // before it has been assigned and throw. Each entry may hold 20 others, and no limit is set on
  // the depth.
  get children() {
    return z.array(siteNavItemSchema).max(20).optional();
  },
});

export const createWebsiteSchema = z.object({
  name: trimmed(1, 120),
  templateId: z.enum(SITE_TEMPLATE_IDS),
  slug: trimmed(0, 80).regex(SLUG).optional(),
});

/**
 * Each setting may be left out, but a theme that is sent must be complete, and so must the two
 * texts in seo. The limit of 40 counts only the top entries of a navigation.
 */
export const updateWebsiteSchema = z.object({
  name: trimmed(1, 120).optional(),
  slug: trimmed(0, 80).regex(SLUG).optional(),
  themePresetId: text(1, 64).optional(),
  theme: siteThemeTokensSchema.optional(),
  headerNav: z.array(siteNavItemSchema).max(40).optional(),
  footerNav: z.array(siteNavItemSchema).max(40).optional(),
  homePageId: text(1, 80).nullish(),
  seo: z.object({ titleSuffix: text(0, 120), defaultDescription: text(0, 500), ogImageUrl: picture() }).optional(),
  customHostnameId: uuid().nullish(),
  faviconUrl: picture(),
});
/** @alias */
export const updateSiteSettingsSchema = updateWebsiteSchema;

export const createSitePageSchema = z.object({
  websiteId: siteId(),
  title: trimmed(1, 200),
  slug: trimmed(0, 120).regex(SLUG, 'Use lowercase letters, numbers, and hyphens').optional(),
  path: trimmed(0, 200).regex(PATH, 'Invalid path').optional(),
  isHome: z.boolean().optional(),
});

/**
 * The parts of a project are optional one by one, so a change can carry the css without the html.
 * Registering comes last because Zod ties the entry to this very schema object; a further call
 * such as optional() would return another one that isn't registered.
 */
export const updateSitePageSchema = z
  .object({
    title: trimmed(1, 200).optional(),
    slug: trimmed(0, 120).regex(SLUG).optional(),
    path: trimmed(0, 200).regex(PATH).optional(),
    status: z.enum(SITE_PAGE_STATUSES).optional(),
    project: z
      .object({
        grapes: named(anyValue(), 100).optional(),
        html: text(0, 2_000_000).optional(),
        css: text(0, 500_000).optional(),
      })
      .optional(),
    seoTitle: trimmed(0, 200).nullish(),
    seoDescription: trimmed(0, 500).nullish(),
    isHome: z.boolean().optional(),
  })
  .register(withContent);

/**
 * Leaving replacePages out means true, so a caller who wants to keep the pages has to send false.
 */
export const applySiteTemplateSchema = z.object({
  websiteId: siteId(),
  templateId: z.enum(SITE_TEMPLATE_IDS),
  replacePages: z.boolean().default(true),
});

export const sitePageQuerySchema = z.object({
  websiteId: siteId(),
  q: text(0, 200).optional(),
  status: z.enum(SITE_PAGE_STATUSES).optional(),
  ...page(200),
});

/** A message from a visitor, who is not signed in. */
export const submitSiteFormSchema = z.object({
  orgId: uuid(),
  websiteId: siteId().optional(),
  name: visitorName(1, 120).optional(),
  email: z.email().max(254),
  message: trimmed(1, 5000),
  pagePath: text(0, 200).optional(),
  /** A honeypot: people never see this field, so only a machine fills it. */
  company: text(0, 0).optional(),
});

export const publicSiteTicketSchema = z.object({
  orgId: uuid(),
  websiteId: siteId().optional(),
  subject: trimmed(1, 500),
  description: trimmed(0, 10_000).optional(),
  requesterEmail: z.email().max(254),
  requesterName: visitorName(0, 120).optional(),
});
