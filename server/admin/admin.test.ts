import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';

import { at, passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { publishDomain } from '../dns/records';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { nextBill } from './billing';
import { addDomain, listDomains, removeDomain } from './domains';

const server = await testServer();
const { store } = server;
const nora = await signIn(server);
const jun = await signIn(server, 'jun@wickford.test');

const find = <Item>(items: Item[], is: (item: Item) => boolean) =>
  items.find(is) ?? Promise.reject(new Error('missing'));

test('what is switched off leaves everybody, and comes back to those who had it', async () => {
  const opens = async (key: string) => (await jun.me()).accessibleModuleKeys?.includes(key);
  await nora.adminSetCategory('Work Management', false);
  expect([await opens('projects'), await opens('goals'), await opens('support')]).toEqual([false, false, true]);
  expect(await refusal(jun.adminListCategories())).toContain('You do not have access');
  const categories = await nora.adminSetCategory('Work Management', true);
  expect([await opens('projects'), await opens('goals')]).toEqual([true, true]);
  expect(categories.map(({ category }) => category)).toHaveLength(19);

  const [{ id }] = [await jun.me()];
  const marketing = await find(
    await nora.adminSetModuleUsers('relay', [id, id]),
    ({ category }) => category === 'Marketing',
  );
  expect(marketing.modules?.map(({ key, userIds }) => [key, userIds.includes(id)])).toEqual([
    ['marketing', false],
    ['relay', true],
  ]);
  expect([await opens('relay'), await opens('marketing')]).toEqual([true, false]);
  await nora.adminSetModule('relay', false);
  expect(await opens('relay')).toBe(false);
  expect(await refusal(nora.adminSetModule('mail', false))).toBe('Mail is always on.');
  expect(await refusal(nora.adminSetCategory('Admin', false))).toBe('This category does not exist.');
});

test.each([
  ['bookings', '/book/visit-wickford'],
  ['forms', '/f/visit-the-showroom'],
  ['portal', '/read/wickford-trade'],
])('while %s is switched off, its pages for people outside are closed', async (module, page) => {
  const isOpen = async () => (await fetch(server.origin + page)).ok;
  expect(await isOpen()).toBe(true);
  await nora.adminSetModule(module, false);
  expect(await isOpen()).toBe(false);
  await nora.adminSetModule(module, true);
  expect(await isOpen()).toBe(true);
});

test('whoever switches on what nobody has yet is the first to have it', async () => {
  const legal = await find(await nora.adminSetCategory('Legal', true), ({ category }) => category === 'Legal');
  expect(legal).toMatchObject({ enabled: true, modules: [{ status: 'placeholder', userIds: [(await nora.me()).id] }] });
});

test('a domain is the organisation’s own once its record is published, and then people have addresses there', async () => {
  const { id } = await nora.adminAddDomain('https://www.Opal.test/');
  const { records } = await nora.adminDomainRecords(id);
  expect(await nora.adminVerifyDomain(id, 'dns-txt')).toMatchObject({ verified: false, mailDnsOk: false });
  expect(await refusal(nora.adminSetPrimaryDomain(id))).toBe('Verify this domain first.');
  publishDomain(store, 'opal.test');
  expect(records).toHaveLength(4);
  expect(await nora.adminVerifyDomain(id, 'dns-txt')).toMatchObject({ verified: true, mailDnsOk: true });
  await nora.adminSetPrimaryDomain(id);
  const lamp = await nora.adminInviteUser({ localPart: 'lamp', fullName: 'Lamp', roles: ['member'] });
  expect(lamp.email).toBe('lamp@opal.test');

  const [wickford] = (await nora.adminListDomains()).filter(({ domain }) => domain === 'wickford.test');
  await nora.adminSetPrimaryDomain(wickford?.id ?? '');
  expect(await refusal(nora.adminRemoveDomain(id))).toContain('opal.test is in use');
  await nora.adminRemoveUser(lamp.id);
  await nora.adminRemoveDomain(id);
  expect(await refusal(nora.adminDomainRecords(id))).toBe('This domain is no longer on your list.');
  expect(await refusal(nora.adminAddDomain('wickford.test'))).toBe('wickford.test is on your list already.');
});

test('another organisation that gives up the same domain takes nothing from its owner', async () => {
  const rival = store.org('rival');
  const { id: rivalId } = addDomain(store, rival, 'pearl.test');
  const { id } = await nora.adminAddDomain('pearl.test');
  publishDomain(store, 'pearl.test');
  await nora.adminVerifyDomain(id, 'dns-txt');
  removeDomain(store, rival, rivalId, {});
  expect(listDomains(store, rival)).toEqual([]);
  expect((await nora.adminListDomains()).at(-1)).toMatchObject({ id, verified: true, mailDnsOk: true });
  await nora.adminRemoveDomain(id);
});

test('an address of one’s own is served under a certificate soon after its record is found', async () => {
  const ask = { hostname: 'bright.wickford.test', moduleKey: 'forms' };
  expect(await refusal(nora.adminAddCustomHostname({ ...ask, hostname: 'bright.elsewhere.test' }))).toContain(
    'verified',
  );
  expect(await refusal(jun.adminAddCustomHostname(ask))).toContain('You do not have access');
  const { id } = await nora.adminAddCustomHostname(ask);
  expect(await refusal(nora.adminAddCustomHostname(ask))).toBe('bright.wickford.test is in use already.');
  expect(await nora.adminVerifyCustomHostname(id)).toMatchObject({ dnsVerified: false, certStatus: 'pending' });
  publishDomain(store, ask.hostname);
  expect(await nora.adminVerifyCustomHostname(id)).toMatchObject({ dnsVerified: true, certStatus: 'pending' });
  passTime(10_000);
  expect((await nora.adminListCustomHostnames())[0]).toMatchObject({ id, certStatus: 'active' });

  // Whoever runs the store may set the store's address, and no other one.
  const rosa = await signIn(server, 'rosa@wickford.test');
  const shop = { hostname: 'shop.wickford.test', moduleKey: 'shop', resourceId: 'a store' };
  const mapped = await rosa.adminAddCustomHostname(shop);
  await rosa.adminRemoveCustomHostname(mapped.id);
  expect(await refusal(rosa.adminRemoveCustomHostname(id))).toContain('You do not have access');
});

test('a letter to a group reaches its people, from outside only where the group wants it', async () => {
  const { id: domainId } = await find(await nora.adminListDomains(), ({ isPrimary }) => isPrimary);
  const { id: member } = await jun.me();
  const group = { localPart: 'packers', name: 'Packers', domainId, memberUserIds: [member] };
  const { id, email } = await nora.adminCreateMailGroup(group);
  const send = async (subject: string) =>
    (await nora.sendMail({ to: [{ email: email.toUpperCase() }], subject })).deliveryStatus;
  expect(await send('For the packers')).toBe('delivered');
  expect((await jun.listMail('inbox')).messages[0]?.subject).toBe('For the packers');
  await nora.adminUpdateMailGroup(id, { enabled: false });
  expect(await send('Too late')).toBe('failed');
  expect(await refusal(nora.adminCreateMailGroup(group))).toBe('The address packers@wickford.test is taken.');
});

test('the bill is the sum of what is on, comes with the month, and goes by the organisation’s currency', async () => {
  const { estimate, account } = await nora.adminGetBilling();
  const sum = estimate?.lines.reduce((total, line) => total + 100 * Number(line.lineTotalMonthly), 0) ?? 0;
  expect(Math.round(sum)).toBe(Math.round(100 * Number(estimate?.totalMonthly)));
  expect(account).toMatchObject({ currency: 'GBP', taxTreatment: 'export_zero' });
  const before = await nora.adminListInvoices();
  const firstDay = new Date(before[0]?.issuedAt ?? '').setUTCHours(9);
  expect(at(new Date(firstDay), nextBill).toISOString()).toBe(before[0]?.issuedAt);
  // The server was off for three months.
  passTime(93 * DAY);
  for (let round = 0; round < 5; round++) doDueJobs(store);
  passTime();
  const added = (await nora.adminListInvoices()).slice(0, -before.length).map(({ issuedAt }) => issuedAt);
  expect(new Set(added).size).toBeGreaterThanOrEqual(3);
  expect(added).toEqual(added.map((day) => `${day.slice(0, 7)}-01T10:00:00.000Z`));

  const indian = await nora.adminUpdateBilling({ billingCountry: 'in', billingStateCode: '33', currency: 'jpy' });
  expect(indian).toMatchObject({ estimate: { currency: 'JPY' }, account: { taxTreatment: 'cgst_sgst' } });
  expect(Number.isInteger(indian.estimate?.totalMonthly)).toBe(true);
  expect((await nora.adminGetOrganization()).currency).toBe('JPY');
  const { estimate: inDinars } = await nora.adminUpdateBilling({ currency: 'kwd' });
  const exact = inDinars?.lines.reduce((total, line) => total + Number(line.lineTotalMonthly), 0);
  expect(inDinars?.totalMonthly).toBeCloseTo(exact ?? 0, 6); // A dinar has a thousand fils.
  for (const [typed, billingStateCode] of Object.entries({ 7: '07', 35: '35' }))
    expect((await nora.adminUpdateBilling({ billingStateCode: typed })).account).toMatchObject({ billingStateCode });
  expect(await refusal(nora.adminUpdateBilling({ billingStateCode: 'Tamil Nadu' }))).toBe(
    'Indian state code: Use at most 3 characters', // As the form calls the field.
  );
  expect(await refusal(nora.adminUpdateBilling({ billingStateCode: 'TN' }))).toContain(
    'No Indian state has the code “TN”',
  );
  expect(await refusal(nora.adminUpdateBilling({ currency: 'ZZZ' }))).toBe('There is no currency “ZZZ”.');
});
