import { afterAll, expect, test } from 'vitest';

import { DAY } from '@/shared/durations';

import { modulePeople } from '../core/access';
import { clockAt } from '../core/zone';
import { PASSWORD } from '../demo';
import { foundBusiness } from '../testing/business';
import { refusal, signIn } from '../testing/client';
import { startServer } from '../testing/server';

const server = await startServer();
afterAll(server.stop);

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
