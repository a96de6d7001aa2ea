import { setTimeout } from 'node:timers/promises';

import type { Page } from '@playwright/test';

import { appointments } from '../server/bookings/records';
import { button, expect, field, frontButton, open, signIn, test } from './fixtures';

const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });

async function enter(page: Page) {
  await signIn(page);
  await open(page, 'bookings');
}

test('a service is made and published, and a guest without an account books it', async ({ page, browser, server }) => {
  await enter(page);
  await open(page, 'bookings-services');
  await frontButton(page, 'New service').click();
  await field(page, 'Name').fill('Shade repair');
  await field(page, 'Price (GBP)').fill('12,5x');
  await expect(frontButton(page, 'Save service')).toBeDisabled();
  await field(page, 'Price (GBP)').fill('12,5');
  await toggle(page, 'Jun Takeda').click();
  await frontButton(page, 'Add a text question').click();
  await field(page, 'Intake question').fill('Which shade?');
  await frontButton(page, 'Save service').click();
  await expect(frontButton(page, 'Shade repair')).toContainText('£12.50');
  // Whoever opens the service again at once finds what they have just saved, even on a slow network.
  await page.route('**/bookings/services', async (route) => {
    await setTimeout(1000);
    await route.continue();
  });
  for (const price of ['13.50', '14.50']) {
    await frontButton(page, 'Shade repair').click();
    await field(page, 'Price (GBP)').fill(price);
    await frontButton(page, 'Save service').click();
    await expect(field(page, 'Price (GBP)')).toHaveCount(0);
  }
  await expect(frontButton(page, 'Shade repair')).toContainText('£14.50');
  await page.unroute('**/bookings/services');

  await open(page, 'bookings-pages');
  await frontButton(page, 'New booking page').click();
  await field(page, 'Name').fill('Repairs');
  await toggle(page, 'Live').click();
  await toggle(page, 'Shade repair').click();
  await frontButton(page, 'Save page').click();
  const address = `${server.origin}/book/repairs`;
  await expect(page.getByText(address)).toBeVisible();
  await frontButton(page, 'QR').click();
  await expect(page.getByRole('img', { name: 'QR code' })).toBeInViewport({ ratio: 1 });

  const guest = await browser.newPage();
  await guest.goto(address);
  await guest
    .getByRole('link', { name: /Jun Takeda/ })
    .first()
    .click();
  await guest.getByLabel('Name').fill('Ida Holm');
  await guest.getByLabel('Email').fill('ida@harbour.test');
  await guest.getByLabel('Which shade?').fill('Opal');
  await guest.getByRole('button', { name: 'Book' }).click();
  await expect(guest.getByText(/Shade repair with Jun Takeda is booked/)).toBeVisible();
  await guest.close();

  await open(page, 'bookings-pages');
  await expect(page.getByText('1 bookings · 30 days')).toBeVisible();
});

test('the walk of a guest within the app books a time once', async ({ page }) => {
  await enter(page);
  await open(page, 'bookings-checkout');
  await frontButton(page, 'Studio hours').click();
  await frontButton(page, 'Next').click();
  const openDay = page.getByRole('button', { name: /^\w+, \w+ \d+$/, disabled: false });
  await openDay.nth(3).click();
  const time = frontButton(page, /^\d+:\d\d.*, Theo Lindqvist$/);
  await expect(frontButton(page, 'Continue to pay £100')).toBeDisabled();
  await time.click();
  await field(page, 'Your email').fill('ida@harbour.test');
  await frontButton(page, 'Continue to pay £100').click();
  await frontButton(page, 'Back').click();
  await expect(time).toHaveAttribute('aria-pressed', 'true');
  await frontButton(page, 'Continue to pay £100').click();
  await field(page, 'Name').fill('Ida Holm');
  await frontButton(page, 'Card').click();
  await frontButton(page, 'Book').click();
  await expect(page.getByText(/An hour in the studio with Theo Lindqvist is booked/)).toBeVisible();
});

test('quick changes to a person are all kept, and hours are saved for the right one', async ({ page }) => {
  await enter(page);
  await open(page, 'bookings-staff');
  const services = ['Lighting consultation', 'Hanging a pendant', 'An hour in the studio'];
  for (const name of services) await toggle(page, name).first().click();
  await open(page, 'bookings-services');
  for (const name of services) await expect(frontButton(page, name)).toContainText('NW');

  // What changes while a save is under way is saved next, even back to what it was.
  const answers: (() => Promise<void>)[] = [];
  const answer = async () => {
    await expect.poll(() => answers.length).toBe(1);
    await answers.pop()?.();
  };
  await open(page, 'bookings-staff');
  const role = field(page, 'Role').first();
  const first = await role.inputValue();
  await page.route('**/bookings/staff/*', (route) => void answers.push(() => route.continue()));
  await role.fill('Fitter');
  await toggle(page, 'Bookable').first().click();
  await expect.poll(() => answers.length).toBe(1);
  await role.fill(first);
  await toggle(page, 'Bookable').first().click();
  await answer();
  await answer();
  await page.unroute('**/bookings/staff/*');
  await open(page, 'bookings-services');
  await open(page, 'bookings-staff');
  await expect(role).toHaveValue(first);
  await expect(toggle(page, 'Bookable').first()).toBeChecked();

  await open(page, 'bookings-availability');
  await frontButton(page, 'Rosa Delgado').click();
  await expect(field(page, 'Mon start 1')).toHaveValue('10:00');
  await field(page, 'Mon start 1').fill('11:00');
  await frontButton(page, 'Theo Lindqvist').click();
  await frontButton(page, 'Keep editing').click();
  const dayOff = field(page, 'Day off (YYYY-MM-DD)');
  await dayOff.fill('24.12.2027');
  await frontButton(page, 'Save hours').click();
  await expect(page.getByRole('alert')).toHaveText('Not saved yet: a day off uses YYYY-MM-DD.');
  await dayOff.fill('2027-12-24 ');
  await frontButton(page, 'Save hours').click();
  await expect(page.getByText('Hours saved.')).toBeVisible();
  await expect(page.getByText('2027-12-24 · Unavailable')).toBeVisible();
  await frontButton(page, 'Theo Lindqvist').click();
  await expect(field(page, 'Mon start 1')).toHaveValue('13:00');
  await frontButton(page, 'Rosa Delgado').click();
  await expect(field(page, 'Mon start 1')).toHaveValue('11:00');
});

test('an appointment is called off only when its guest is meant, and a page shows all that can be booked', async ({
  page,
  browser,
  server,
}) => {
  const visit = appointments(server.org)
    .all()
    .find(({ guestName, status }) => guestName === 'Ida Holm' && status === 'confirmed');
  if (visit) appointments(server.org).put({ ...visit, startAt: new Date().toISOString() }); // The appointment is then in this week, whatever the hour.
  await enter(page);
  await button(page, 'List').click();
  const ida = button(page, 'Hanging a pendant, Ida Holm');
  await ida.click();
  await frontButton(page, 'Cancel').click();
  await expect(page.getByText('Cancel the appointment of Ida Holm?')).toBeVisible();
  await frontButton(page, 'Keep it').click();
  await expect(page.getByText(/^confirmed · /)).toBeInViewport();
  await frontButton(page, 'Cancel').click();
  await frontButton(page, 'Cancel it').click();
  await expect(ida).toHaveCount(0);

  const guest = await browser.newPage();
  await guest.goto(`${server.origin}/book/visit-wickford`);
  await guest.getByRole('navigation').getByRole('link', { name: 'Hanging a pendant' }).click();
  await expect(guest.getByRole('heading', { name: 'Hanging a pendant' })).toBeVisible();
  await guest.close();
});
