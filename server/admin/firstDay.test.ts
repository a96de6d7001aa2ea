import { expect, test } from 'vitest';

import { DRIVE_QUOTA_BY_PLAN } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { modulePeople } from '../core/access';
import { passTime } from '../core/clock';
import { addDays, clockAt, dayAt } from '../core/zone';
import { PASSWORD } from '../demo';
import { foundBusiness } from '../testing/business';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { issueInvoice } from './invoices';

const server = await testServer();

test('hours follow the organisation to its zone until somebody chooses another', async () => {
  const { org, email } = foundBusiness(server);
  const owner = await signIn(server, email, PASSWORD);
  const { id, orgId } = await owner.me();
  modulePeople(org).put({ id: 'bookings', userIds: [id] });
  const move = (timezone: string) => owner.adminUpdateOrganization({ name: 'Bakery', locale: 'en', timezone });
  const zone = async () => (await owner.bookingsAvailability(id)).timezone;
  const hours = await owner.bookingsAvailability(id);
  await owner.bookingsSaveAvailability({ ...hours, minNoticeMin: 0 });
  const service = await owner.bookingsCreateService({
    name: 'Tasting',
    durationMin: 60,
    locationKind: 'showroom',
    staffIds: [id],
  });
  const { slug } = await owner.bookingsCreatePage({ name: 'Tastings', status: 'live', serviceIds: [service.id] });
  await move('Asia/Tokyo');

  const day = (later: number) => new Date(Date.now() + later * DAY).toISOString().slice(0, 10);
  const slots = await owner.bookingsSlots(orgId, slug, service.id, day(2), day(9));
  const clocks = slots.map(({ startAt }) => clockAt('Asia/Tokyo', Date.parse(startAt))).sort();
  expect([clocks[0], clocks.at(-1)]).toEqual(['09:00', '16:00']);

  await owner.bookingsSaveAvailability({ ...(await owner.bookingsAvailability(id)), timezone: 'Europe/Paris' });
  await move('Europe/London');
  expect(await zone()).toBe('Europe/Paris');

  // What was kept while the organisation had no country yet.
  org.records('booking-staff').put({ ...hours, id });
  expect(await zone()).toBe('Europe/London');
});

test('the first bill ends the trial, reaches the address for bills, and is late when its days of grace are over', async () => {
  const { org, email } = foundBusiness(server);
  const owner = await signIn(server, email, PASSWORD);
  expect((await owner.adminGetBilling()).plan).toBe('trial');
  await owner.adminUpdateBilling({ billingEmail: 'books@ledger.test', alternateEmail: 'books@ledger.test' });
  const timezone = 'America/New_York';
  await owner.adminUpdateOrganization({ name: 'Ledger', locale: 'en', timezone });
  const { issuedAt } = server.store.transaction(() => issueInvoice(org));
  const letters = server.store.inAllOrgs<{ to: string[] }>('outgoing', 2);
  expect(letters.filter(({ to }) => to.includes('books@ledger.test'))).toMatchObject([
    { to: ['books@ledger.test'], subject: expect.stringMatching(/^Bill QV-[0-9A-F]{6}-00001: £/) },
  ]);
  expect(await owner.adminGetBilling()).toMatchObject({
    plan: 'starter',
    status: 'active',
    account: { graceUntil: `${addDays(dayAt(timezone, Date.parse(issuedAt)), 7)}T23:59:00.000Z` },
  });
  expect((await owner.driveUsage()).quota).toBe(DRIVE_QUOTA_BY_PLAN.starter);
  passTime(8 * DAY);
  expect(await owner.adminGetBilling()).toMatchObject({ status: 'past_due', account: { graceUntil: null } });
  passTime();

  // A bill to a mailbox that nobody may open any more would reach nobody.
  const books = await owner.adminInviteUser({ localPart: 'books', fullName: 'Bo Books', roles: ['member'] });
  await owner.adminUpdateUser(books.id, { status: 'disabled' });
  await owner.adminUpdateBilling({ billingEmail: books.email, alternateEmail: null });
  server.store.transaction(() => issueInvoice(org));
  expect((await owner.listMail('inbox')).messages[0]?.subject).toMatch(/^Bill QV-.*-00002/);
});

test('bills go where the organisation is, unless somebody names another country', async () => {
  const owner = await signIn(server, foundBusiness(server).email, PASSWORD);
  const move = (country: string) =>
    owner.adminUpdateOrganization({ name: 'Bakery', locale: 'en', timezone: 'UTC', country });
  const billed = async () => (await owner.adminGetBilling()).account?.billingCountry;
  await move('DE');
  await owner.adminUpdateBilling({ billingCountry: 'DE', billingEmail: 'books@bakery.test' });
  await move('JP');
  expect(await billed()).toBe('JP');
  await owner.adminUpdateBilling({ billingCountry: 'at' });
  await move('DE');
  expect(await billed()).toBe('AT');
  expect(await refusal(move('XX'))).toBe('There is no country “XX”. Write it like DE or Germany.');
});
