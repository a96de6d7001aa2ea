/*
 * Checks a few edges of the website rules: nested navigation, picture addresses, page paths and
 * the default for replacing pages.
 */
import { expect, test } from 'vitest';

import { applySiteTemplateSchema, createSitePageSchema, updateWebsiteSchema } from './site.rules';

/**
 * The pageId is spelled out as null because it may be null but not missing.
 */
const entry = { id: 'n', label: 'Home', href: '/', pageId: null };

// The second case is faulty only in the nested entry, which shows that children are checked too.
test.each([
  [{ headerNav: [{ ...entry, children: [{ ...entry, children: [entry] }] }] }, true],
  [{ headerNav: [{ ...entry, children: [{ ...entry, pageId: undefined }] }] }, false],
  [{ faviconUrl: '' }, true],
  [{ faviconUrl: 'favicon.png' }, false],
])('the settings of a website %#', (settings, passes) =>
  expect(updateWebsiteSchema.safeParse(settings).success).toBe(passes),
);

test.each([
  ['', true],
  ['guides/first-lamp', true],
  ['/guides', false],
  ['Guides', false],
])('a page at "%s"', (path, passes) =>
  expect(createSitePageSchema.safeParse({ websiteId: 'w', title: 'Guides', path }).success).toBe(passes),
);

test('a template replaces the pages unless somebody says no', () =>
  expect(applySiteTemplateSchema.parse({ websiteId: 'w', templateId: 'aurora' }).replacePages).toBe(true));
