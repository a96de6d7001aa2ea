import { setAvailability } from '../server/bookings/availability';
import { getCalendarEvent, listCalendarEvents, updateCalendarEvent } from '../server/calendar/events';
import { accept } from '../server/core/rules';
import { users } from '../server/core/session';
import { getPipeline, updatePipeline } from '../server/crm/pipeline';
import { getSignature, updateSignature } from '../server/mail/signature';
import { changeSettings, settingsOf } from '../server/marketing/settings';
import { changeSettings as changeStore, storeOf } from '../server/shop/store';
import { updateEventSchema } from '../src/shared';
import { button, expect, open, personAt, signIn, test } from './fixtures';

test('settings that two people change at the same time keep what both have changed', async ({ page, server }) => {
  const { org } = server;
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  await signIn(page);
  await open(page, 'bookings');
  await open(page, 'bookings-availability');
  await press('Rosa Delgado');
  await page.getByLabel('Mon start 1').fill('11:00');
  const { id = '' } = users(org).where({ fullName: 'Rosa Delgado' })[0] ?? {};
  setAvailability(org, id, { overrides: [{ date: '2099-02-02', kind: 'off', start: null, end: null, reason: '' }] });
  await page.getByLabel('Day off (YYYY-MM-DD)').fill('2099-03-03');
  await press('Save hours');
  await expect(page.getByText('2099-03-03 · Unavailable')).toBeVisible();
  await expect(page.getByText('2099-02-02 · Unavailable')).toBeVisible();

  await open(page, 'shop');
  await open(page, 'shop-settings');
  await page.getByLabel('Tax label').fill('Duty');
  changeStore(org, { tax: { ...storeOf(org).settings.tax, defaultTaxRateBps: 500 } });
  await press('Save tax');
  await expect(page.getByLabel('Default rate')).toHaveValue('5');
  expect(storeOf(org).settings.tax).toMatchObject({ taxLabel: 'Duty', defaultTaxRateBps: 500 });

  await open(page, 'marketing');
  await page.getByTestId('campaigns-menu').click();
  await page.getByTestId('campaigns-nav-settings').click();
  await page.getByLabel('From name').fill('Nora');
  changeSettings(org, { postal_address: '1 Other Street' });
  await page.getByTestId('campaign-settings-save').click();
  await expect(page.getByLabel('Postal address')).toHaveValue('1 Other Street');
  expect(settingsOf(org)).toMatchObject({ from_name: 'Nora', postal_address: '1 Other Street' });
});

test('guests whom somebody invites on two devices at the same time are all invited', async ({ page, server }) => {
  const { org } = server;
  await signIn(page);
  await open(page, 'calendar');
  await button(page, 'Photographs: Meadow lamp').click();
  await button(page, 'Edit').click();
  await page.getByLabel('Invite people').fill('owen@harbour.test');
  const nora = personAt(org);
  const always = { from: '2000', to: '3000', includeSubscribed: false };
  const { id = '' } =
    listCalendarEvents(org, nora, always).find(({ title }) => title === 'Photographs: Meadow lamp') ?? {};
  const guests = () => getCalendarEvent(org, nora, id).attendees.map(({ email }) => email);
  const ida = { email: 'ida@harbour.test' };
  updateCalendarEvent(org, nora, id, accept(updateEventSchema, { attendees: [ida] }));
  await button(page, 'Save').click();
  await expect.poll(guests).toContain('owen@harbour.test');
  expect(guests()).toContain(ida.email);
});

test('what is typed from an older state is still that after a look at another app', async ({ page, server }) => {
  const { org } = server;
  const nora = personAt(org);
  const lookAway = async (answer: string) => {
    const loaded = page.waitForResponse(`**/${answer}`);
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await loaded;
  };
  await signIn(page);
  await open(page, 'crm');
  await button(page, 'Stages').click();
  await page.getByLabel('Appointment scheduled name').fill('First word');
  const { stages } = getPipeline(org);
  updatePipeline(org, {
    name: 'Lamps',
    stages: stages.map((stage, at) => (at === 1 ? { ...stage, label: 'Measured' } : stage)),
  });
  await lookAway('api/v1/crm');
  await button(page, 'Save stages').click();
  const labels = () => getPipeline(org).stages.map(({ label }) => label);
  await expect.poll(labels).toEqual(['First word', 'Measured', ...labels().slice(2)]);

  await open(page, 'mail');
  await open(page, 'mail-settings');
  await page.getByLabel('Signature text').fill('Nora\nLamps');
  updateSignature(org, nora, { html: '<p>Nora Wickford</p>', enabled: true, website: '' });
  await lookAway('mail/settings/signature');
  await button(page, 'Save signature').click();
  await expect(page.getByText('has changed elsewhere meanwhile')).toBeVisible();
  await button(page, 'Keep mine').click();
  await expect.poll(() => getSignature(org, nora).html).toContain('Lamps');
});
