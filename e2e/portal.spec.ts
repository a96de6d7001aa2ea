import type { Page } from '@playwright/test';

import { expect, field, frontButton, heard, open, signIn, test } from './fixtures';

async function enter(page: Page) {
  await signIn(page);
  await open(page, 'portal');
}

const SPEC = JSON.stringify({
  openapi: '3.0.3',
  paths: { '/lamps/{id}': { get: { summary: 'One lamp', responses: { 200: { description: 'Ok' } } } } },
});

test('pages and an API description are brought in, mended, approved, published, and answer a reader outside', async ({
  page,
  browser,
  server,
}) => {
  await enter(page);
  await frontButton(page, 'New portal').click();
  await expect(frontButton(page, 'Create')).toBeDisabled();
  await field(page, 'Name').fill('Wickford trade');
  await expect(field(page, 'Address')).toHaveValue('wickford-trade');
  await frontButton(page, 'Create').click();
  await expect(page.getByRole('alert')).toContainText('The address wickford-trade is taken.');
  await field(page, 'Address').fill('');
  await field(page, 'Name').fill('Lamp care');
  await frontButton(page, 'Create').click();
  await expect(page.getByText('/read/lamp-care · draft · public · selected')).toBeVisible();

  await open(page, 'portal-import');
  await field(page, 'Markdown').fill('Clean brass');
  await frontButton(page, 'Import as drafts').click();
  await expect(page.getByRole('alert')).toContainText('“Clean brass” belongs to no page.');
  await field(page, 'Markdown').fill(
    '# /brass | Brass\nA **dry** cloth.\n# /glass | Glass\nWarm water.\n@redirect /old /brass',
  );
  await frontButton(page, 'Import as drafts').click();
  await expect(page.getByText('Created 2, updated 0, redirects 1.')).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(page.getByText('/old → /brass')).toBeVisible();
  await frontButton(page, 'Import as drafts').click();
  await expect(page.getByRole('dialog')).toContainText('takes the place of “Brass” (/brass), “Glass” (/glass).');
  await frontButton(page, 'Cancel').click();

  await open(page, 'portal-reference');
  await field(page, 'OpenAPI JSON').fill('openapi: 3.0.3');
  await frontButton(page, 'Save spec').click();
  await expect(page.getByRole('alert')).toContainText('This is not JSON.');
  await field(page, 'OpenAPI JSON').fill(SPEC);
  await frontButton(page, 'Save spec').click();
  await expect(page.getByText('1 operations · 1 errors · 1 warnings')).toBeVisible();
  await expect(page.getByText('error: get /lamps/{id} — Its path names id, which it does not describe.')).toBeVisible();
  await expect(field(page, 'OpenAPI JSON')).toHaveValue('');

  await open(page, 'portal-settings');
  await expect(field(page, 'Name')).toHaveValue('Lamp care');
  await frontButton(page, 'Draft').click();
  await frontButton(page, 'Save').click();
  await open(page, 'portal-reviews');
  await page.getByRole('checkbox', { name: 'Brass' }).click();
  await field(page, 'Branch name').fill('First pages');
  await frontButton(page, 'Open branch').click();
  await expect(frontButton(page, 'Merge')).toBeDisabled();
  await frontButton(page, 'Approve').click();
  await expect(page.getByText('Nora Wickford: approve — Approved')).toBeVisible();
  await expect(page.getByText('First pages · approved')).toBeVisible();
  await field(page, 'Comment').fill('Not for glass.');
  await frontButton(page, 'Approve').click();
  await expect(page.getByText('Nora Wickford: approve — Not for glass.')).toBeVisible();
  await frontButton(page, 'Merge').click();
  await expect(page.getByText('First pages · merged')).toBeVisible();

  const reader = await browser.newPage({ baseURL: server.origin });
  await reader.goto('/read/lamp-care');
  await expect(reader.getByRole('link', { name: 'Glass' })).toHaveCount(0);
  await reader.getByRole('searchbox').fill('How to keep brass?');
  await reader.getByRole('button', { name: 'Search' }).click();
  await reader.getByRole('link', { name: 'Brass' }).click();
  await expect(reader.locator('strong')).toHaveText('dry');
  await reader.getByRole('button', { name: 'Yes' }).click();
  await expect(reader.getByText('Thank you.')).toBeVisible();
  await reader.close();
  await open(page, 'portal-insights');
  await expect(page.getByText('Helpful 1 · Not helpful 0')).toBeVisible();
  await expect(page.getByText('Brass · 1 views')).toBeVisible();

  // What everybody reads at once, or no longer, is asked first.
  const asked = async (button: string, words: string) => {
    await frontButton(page, button).click();
    await expect(page.getByRole('dialog')).toContainText(words);
    await frontButton(page, 'Cancel').click();
  };
  await open(page, 'portal-reference');
  await field(page, 'OpenAPI JSON').fill(SPEC);
  await asked('Save spec', 'Everybody who reads this portal sees its operations at once.');
  await expect(field(page, 'OpenAPI JSON')).toHaveValue(SPEC);
  await field(page, 'OpenAPI JSON').fill('');
  await open(page, 'portal-pages');
  await frontButton(page, 'Brass').click();
  await asked('Save draft', 'Readers no longer find this page until you publish it.');
  await frontButton(page, 'Back').click();
  await expect(page.getByText('/brass · published · public')).toBeVisible();
});

test('a page that did not load cannot be saved over, and what is typed is not lost by accident', async ({ page }) => {
  await enter(page);
  await open(page, 'portal-pages');
  await expect(frontButton(page, 'Getting started')).toBeVisible();
  await page.route('**/portal/sites/*/pages', (route) => route.abort());
  await frontButton(page, 'Getting started').click();
  await expect(page.getByRole('alert').last()).toContainText('Cannot reach the server.');
  await expect(field(page, 'Title')).toHaveCount(0);
  await page.unroute('**/portal/sites/*/pages');
  await frontButton(page, 'Back').click();

  await frontButton(page, 'Getting started').click();
  await field(page, 'Path').fill('/guides/orders');
  await frontButton(page, 'Publish').click();
  await expect(page.getByRole('alert')).toContainText('“Ordering for a customer” has the path /guides/orders already.');
  await frontButton(page, 'Back').click();
  await frontButton(page, 'Keep editing').click();
  await field(page, 'Path').fill('/guides/begin');
  await frontButton(page, 'Partner').click();
  await frontButton(page, 'Publish').click();
  await expect(page.getByText('/guides/begin · published · partner')).toBeVisible();
  for (const [step, status, said] of [
    ['Save draft', 'draft', 'Saved'],
    ['Publish', 'published', 'Published'],
  ] as const) {
    await frontButton(page, 'Getting started').click();
    await frontButton(page, step).click();
    await expect(page.getByText(`/guides/begin · ${status} · partner`)).toBeVisible();
    await expect(heard(page)).toContainText(said);
  }

  await frontButton(page, 'Getting started').click();
  await frontButton(page, 'Delete').click();
  await frontButton(page, 'Delete').click();
  await expect(page.getByText('/guides/begin')).toHaveCount(0);
});

test('the settings of a deleted portal are never saved onto the next one', async ({ page }) => {
  await enter(page);
  await open(page, 'portal-settings');
  await field(page, 'Name').fill('Typed, not saved');
  await frontButton(page, 'Delete portal').click();
  await frontButton(page, 'Delete').click();
  await expect(field(page, 'Name')).toHaveValue('Inside the lamps');
  await frontButton(page, 'Delete portal').click();
  await frontButton(page, 'Delete').click();
  await expect(page.getByText('Create a portal from Portals first.')).toBeVisible();
  await expect(frontButton(page, 'Save')).toBeDisabled();

  // Without an answer nobody can tell whether there is a portal.
  await page.route('**/api/v1/portal', (route) => route.abort());
  await page.reload();
  await open(page, 'portal');
  await open(page, 'portal-pages');
  await expect(page.getByRole('alert').last()).toContainText('Cannot reach the server.');
  await expect(page.getByText('Create a portal from Portals first.')).toHaveCount(0);
});

test('a question without an answer becomes a page, and a client is generated and copied', async ({ page }) => {
  await enter(page);
  await open(page, 'portal-ask');
  await field(page, 'Question').fill('How do I cancel?');
  await frontButton(page, 'Search pages').click();
  await expect(page.getByText('You can cancel an order until it is packed')).toBeVisible();
  await field(page, 'Question').fill('Do you sell submarines?');
  await frontButton(page, 'Search pages').click();
  await frontButton(page, 'Save as a draft page').click();
  await expect(field(page, 'Question')).toHaveValue('');
  await open(page, 'portal-pages');
  await expect(frontButton(page, 'Do you sell submarines?')).toContainText('draft');

  await open(page, 'portal-sdks');
  await frontButton(page, 'Python').click();
  await expect(page.getByText('python · 1.1.0')).toBeVisible();
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.getByRole('button', { name: 'Copy source' }).first().click();
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toContain('def list_photographs(self');
});
