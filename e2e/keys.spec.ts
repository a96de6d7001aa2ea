import { button, expect, field, frontButton, open, signIn, test } from './fixtures';

test('who goes by keys goes on in what has opened, and finds their place again behind it', async ({ page }) => {
  await signIn(page);
  await open(page, 'admin');
  await open(page, 'admin-domains');
  await button(page, '+ Add domain').press('Shift+Tab');
  await button(page, '+ Add domain').press('Enter');
  await expect(page.getByRole('dialog').locator(':focus')).toBeVisible();
  await field(page, 'Domain').fill('keys.test');
  await frontButton(page, 'Add domain').press('Enter');
  await expect(page.getByText('Host _quorvane.keys.test')).toBeVisible();
  await frontButton(page, 'Close').press('Enter');
  await expect(button(page, '+ Add domain')).toBeFocused();
});
