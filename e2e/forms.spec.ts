import type { Page } from '@playwright/test';

import type { StoredForm } from '../server/forms/records';
import type { FormField } from '../src/shared/forms';
import { expect, field, frontButton, open, signIn, test } from './fixtures';

async function create(page: Page, name: string) {
  await signIn(page);
  await open(page, 'forms');
  await page.getByTestId('forms-new').click();
  await field(page, 'Form name').fill(name);
  await frontButton(page, 'Create form').click();
}

test('a form of two pages is built and published, and what a stranger answers stands in the help desk', async ({
  page,
  browser,
  server,
}) => {
  await create(page, 'Broken lamp');
  await frontButton(page, 'Multi choice').click();
  await field(page, 'Label').fill('What is broken?');
  await field(page, 'Options, one per line').fill('Shade\n\n Cord\n');
  await page.getByRole('switch', { name: 'Required' }).click();
  await frontButton(page, 'Add page').click();
  await frontButton(page, 'Email').click();
  await frontButton(page, 'Publish').click();
  await expect(page.getByText(/^live · version 1/)).toBeVisible();
  // The page has not jumped back to the question that is open.
  await expect(frontButton(page, 'Publish')).toBeInViewport();

  await open(page, 'forms-logic');
  await frontButton(page, 'Add Help Desk ticket').click();
  const mapping = (name: string) => page.getByRole('group', { name });
  await mapping('Email field').getByText('Email', { exact: true }).click();
  await mapping('Title field').getByText('What is broken?').click();
  await frontButton(page, 'Save').click();
  await expect(frontButton(page, 'Save')).toBeEnabled();
  await open(page, 'forms-builder');
  await frontButton(page, 'Publish').click();
  await expect(page.getByText(/^live · version 2/)).toBeVisible();

  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await frontButton(page, 'Preview').click();
  await frontButton(page, 'Copy link').click();
  await expect(frontButton(page, 'Copied')).toBeVisible();
  const link = await page.evaluate(() => navigator.clipboard.readText());
  const outside = await browser.newContext({ javaScriptEnabled: false, baseURL: server.origin });
  const stranger = await outside.newPage();
  await stranger.goto(link);
  await stranger.getByRole('button', { name: 'Next' }).click();
  await expect(stranger.getByRole('alert')).toHaveText('“What is broken?” needs an answer.');
  await stranger.getByLabel('Cord').check();
  await stranger.getByRole('button', { name: 'Next' }).click();
  await stranger.getByLabel('Email').fill('ida@harbour.test');
  await stranger.getByRole('button', { name: 'Submit' }).click();
  await expect(stranger.getByText('Thanks. Your response was saved.')).toBeVisible();
  await outside.close();

  await open(page, 'forms-responses');
  await expect(page.getByText('1 response · 100% completion')).toBeVisible();
  await open(page, 'support');
  await expect(page.getByRole('button', { name: /^HD-\d+, Cord/ })).toBeVisible();
});

test('a form is published with what its builder has read and saved, and says what is not', async ({ page, server }) => {
  await create(page, 'Spring survey');
  await frontButton(page, 'Short text').click();
  await field(page, 'Label').fill('Which colour? ');
  await frontButton(page, 'Publish').click();
  await expect(page.getByText(/^live · version 1/)).toBeVisible();

  const forms = server.org.records<StoredForm>('form');
  const [form] = forms.where({ name: 'Spring survey' });
  const [first] = form?.draft.pages ?? [];
  if (!form || !first) throw new Error('There is no such form.');
  const half = { ...first.fields[0], id: 'half', label: 'Half a que' } as FormField;
  forms.put({ ...form, draft: { ...form.draft, pages: [{ ...first, fields: [...first.fields, half] }] } });
  await field(page, 'Description').fill('It takes a minute.');
  await frontButton(page, 'Publish').click();
  await expect(page.getByRole('alert')).toContainText('“Questions” has changed elsewhere meanwhile.');
  await expect(page.getByRole('button', { name: 'Half a que' })).toBeVisible();
  expect(JSON.stringify(forms.find(form.id)?.published)).not.toContain('Half a que');

  await open(page, 'forms-logic');
  await frontButton(page, 'Add CRM lead').click();
  await expect(page.getByText('What was changed in Logic & actions is not saved')).toBeVisible();
  await open(page, 'forms-builder');
  await frontButton(page, 'Publish').click();
  await expect(page.getByText(/^live · version 2/)).toBeVisible();
  for (const place of ['builder', 'public']) {
    await open(page, `forms-${place}`);
    await expect(page.getByText('What was changed in Logic & actions is not saved')).toBeVisible();
  }
});

test('what is being built waits while its builder looks around, and takes nothing from a colleague', async ({
  page,
}) => {
  await create(page, 'Spring survey');
  await frontButton(page, 'Short text').click();
  await field(page, 'Label').fill('Which colour?');
  await frontButton(page, 'Preview').click();
  await expect(page.getByText('Step 1 of 1')).toBeVisible();
  await page.goBack();
  await expect(frontButton(page, 'Publish')).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId('forms-new')).toBeVisible();
  await open(page, 'forms-themes');
  await frontButton(page, 'Moss').click();
  await expect(page.getByText('Theme · moss')).toBeVisible();
  await open(page, 'contacts');
  await open(page, 'forms');
  await open(page, 'forms-builder');
  await expect(page.getByText('Which colour?')).toBeVisible();

  await field(page, 'Response limit').fill('many');
  await frontButton(page, 'Save').click();
  await expect(page.getByRole('alert')).toHaveText('The response limit needs a whole number, or leave it empty.');
  await field(page, 'Response limit').fill('');
  await page.route('**/forms/*', (route) => route.abort());
  await frontButton(page, 'Save').click();
  await expect(page.getByRole('alert')).toContainText('Cannot reach the server.');
  await page.unroute('**/forms/*');
  await frontButton(page, 'Save').click();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await open(page, 'forms-themes');
  await expect(page.getByText('Theme · moss')).toBeVisible();
  await page.route('**/forms/*', (route) => route.abort());
  await frontButton(page, 'Ink').click();
  await expect(page.getByRole('alert')).toContainText('Cannot reach the server.');
  await expect(page.getByText('Theme · moss')).toBeVisible();
  await page.unroute('**/forms/*');
  await frontButton(page, 'Ink').click();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(page.getByText('Theme · ink')).toBeVisible();

  await open(page, 'forms-builder');
  await frontButton(page, 'Delete…').click();
  await frontButton(page, 'Delete form and responses').click();
  await expect(page.getByText('3 forms')).toBeVisible();
  await open(page, 'forms-responses');
  await page.getByTestId('forms-pick').first().click();
  await expect(page.getByText('0 responses · — completion')).toBeVisible();
});

test('the options of an open question follow a colleague who has added one', async ({ page, server }) => {
  await create(page, 'Spring survey');
  await frontButton(page, 'Choice').click();
  const options = field(page, 'Options, one per line');
  await options.fill('Red\n');
  await frontButton(page, 'Save').click();
  const forms = server.org.records<StoredForm>('form');
  const stored = () => forms.where({ name: 'Spring survey' })[0] as StoredForm;
  const optionsOf = ({ draft }: StoredForm) => draft.pages[0]?.fields[0]?.options;
  await expect.poll(() => optionsOf(stored())).toEqual(['Red']);
  await expect(options).toHaveValue('Red\n');

  const theirs = stored();
  optionsOf(theirs)?.push('Blue');
  forms.put(theirs);
  await field(page, 'Description').fill('It takes a minute.');
  await frontButton(page, 'Save').click();
  await expect(options).toHaveValue('Red\nBlue');
});

test('what a stranger has answered is there on the way back from a page that found no network', async ({ page }) => {
  await page.goto('/f/visit-the-showroom');
  const lamp = page.getByLabel('Meadow lamp');
  await lamp.check();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(lamp).toHaveCount(0);
  await page.context().setOffline(false);
  await page.goBack();
  await expect(lamp).toBeChecked();
});
