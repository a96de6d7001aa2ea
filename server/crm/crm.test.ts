import { expect, test } from 'vitest';

import { MINUTE } from '@/shared/basics/durations';

import { passTime } from '../core/clock';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const amara = await signIn(server, 'amara@wickford.test');

const dealOf = async (id: string) => (await nora.crmBoard()).deals.find((deal) => deal.id === id);

test('the person on a deal is kept in Contacts, once, and is called there what the deal calls them', async () => {
  const about = { title: 'Kitchen lights', contactName: 'Ada Byron', accountName: 'Engine House' };
  const { id } = await nora.crmCreateDeal({ ...about, contactEmail: 'ada@engine.test' });
  await amara.crmCreateDeal({ title: 'Hall lights', contactEmail: 'ADA@engine.test' });
  await amara.crmCreateDeal({ ...about, title: 'Porch light' });
  const { contacts } = await nora.listContacts({ q: 'ada' });
  expect(contacts).toMatchObject([{ name: 'Ada Byron', company: 'Engine House' }]);

  const [home, work] = ['ada@home.test', 'Ada@Engine.test'].map((email) => ({ type: 'work', email }) as const);
  await nora.updateContact(contacts[0]?.id ?? '', { emails: [home, work].flatMap((one) => one ?? []) });
  expect(await dealOf(id)).toMatchObject({ contactEmail: 'Ada@Engine.test' });

  await nora.updateContact(contacts[0]?.id ?? '', { lastName: 'Lovelace', emails: [] });
  expect(await dealOf(id)).toMatchObject({ contactName: 'Ada Lovelace', contactEmail: null });
  expect((await nora.crmPeople()).find(({ name }) => name === 'Ada Lovelace')).toMatchObject({ openDeals: 3 });

  // Of two entries for one person, one is removed and the other stays.
  await nora.updateContact(contacts[0]?.id ?? '', {
    emails: [{ type: 'work', email: 'ada@engine.test', primary: true }],
  });
  const other = {
    firstName: 'Ada',
    lastName: 'King',
    emails: [{ type: 'personal', email: 'Ada@engine.test' }],
  } as const;
  const { id: otherId } = await nora.createContact({ ...other, emails: [...other.emails] });
  await nora.deleteContact(contacts[0]?.id ?? '');
  expect(await dealOf(id)).toMatchObject({ contactId: otherId, contactName: 'Ada King' });
  expect((await nora.crmPeople()).find(({ name }) => name === 'Ada King')).toMatchObject({ contactId: otherId });

  await nora.deleteContact(otherId);
  expect(await dealOf(id)).toMatchObject({ contactName: 'Ada Byron', contactEmail: 'ada@engine.test' });

  // Another company has an Ada Byron of its own.
  await nora.crmCreateDeal({ title: 'Stage light', contactName: 'Ada Byron', accountName: 'Opera' });
  await nora.crmCreateDeal({ title: 'Stage light 2', contactName: 'ada byron', accountName: 'Ballet' });
  expect((await nora.listContacts({ q: 'ada byron' })).total).toBe(2);

  for (const contactName of ["Ann O'Dea", 'Ann O’Dea'])
    await nora.crmCreateDeal({ title: contactName, contactName, contactEmail: 'ann@dea.test' });
  expect((await nora.listContacts({ q: 'ann@dea.test' })).total).toBe(1);
});

test('people who share an address are several, and what has an address alone gets the name that a deal brings', async () => {
  const email = 'info@holm-inn.test';
  const about = { accountName: 'Holm Inn', contactEmail: email };
  await nora.crmCreateDeal({ ...about, title: 'Lobby', contactEmail: email });
  const { id } = await nora.crmCreateDeal({ ...about, title: 'Bar', contactName: 'Ida Holm' });
  await nora.crmCreateDeal({ ...about, title: 'Stairs', contactName: 'Per Holm' });
  await nora.crmCreateDeal({ ...about, title: 'Roof', contactName: 'Ida' });
  const { contacts } = await nora.listContacts({ q: email });
  expect(contacts.map(({ name }) => name)).toEqual(['Ida Holm', 'Per Holm']);
  expect((await nora.crmPeople()).find(({ name }) => name === 'Ida Holm')).toMatchObject({ openDeals: 3 });
  for (const contactName of ['Liv Holm', 'Jon Holm']) await nora.crmCreateLead({ contactName, contactEmail: email });
  const holms = (await nora.crmPeople()).filter((person) => person.email === email);
  expect(holms.map(({ name }) => name).sort()).toEqual(['Ida Holm', 'Jon Holm', 'Liv Holm', 'Per Holm']);
  await nora.deleteContact(contacts[0]?.id ?? '');
  expect(await dealOf(id)).toMatchObject({ contactName: 'Ida Holm' });
});

test('a deal follows its stage, keeps what a change does not name, and has a reason only when it is lost', async () => {
  const deal = await nora.crmCreateDeal({ title: 'Lobby', accountName: 'Tern', stageKey: 'nowhere' });
  expect(deal).toMatchObject({ stageKey: 'appointment', probability: 20, outcome: 'open', ownerName: 'Nora Wickford' });

  passTime(MINUTE);
  const lost = await amara.crmUpdateDeal(deal.id, { stageKey: 'lost', lostReason: 'Price' });
  expect(lost).toMatchObject({ title: 'Lobby', stageLabel: 'Closed lost', outcome: 'lost', lostReason: 'Price' });
  expect(lost.updatedAt > deal.updatedAt).toBe(true);
  expect(await amara.crmUpdateDeal(deal.id, { stageKey: 'won' })).toMatchObject({ outcome: 'won', lostReason: null });

  const { id: ownerId } =
    (await nora.listDirectoryMembers()).find(({ fullName }) => fullName === 'Maya Ferreira') ?? {};
  const changes = [{ stageKey: 'nowhere' }, { ownerId: 'nobody' }, { ownerId }];
  const refused = changes.map((change) => nora.crmUpdateDeal(deal.id, change));
  expect(await Promise.all(refused.map(refusal))).toEqual([
    'This stage is no longer on the pipeline.',
    'This person is not in your organization.',
    'Maya Ferreira is not assigned to CRM, and could not open this. An admin assigns people in Admin → Organization.',
  ]);
});

test('steps and notes show that somebody is at a deal, and what is most urgent comes first', async () => {
  const { id: dealId, updatedAt } = await nora.crmCreateDeal({ title: 'Foyer', accountName: 'Alder' });
  const plan = (title: string, dueAt?: string) => nora.crmCreateActivity({ type: 'call', title, dueAt, dealId });
  await plan('Some day');
  expect((await plan('That day', '2027-04-01')).dueAt).toBe('2027-04-01');
  const { id } = await plan('First', '2027-03-01T08:00:00+02:00');
  await plan('Second', '2027-03-01T07:00:00Z');
  const titles = async () => (await nora.crmActivities({ dealId })).map(({ title }) => title);
  expect(await titles()).toEqual(['First', 'Second', 'That day', 'Some day']);
  passTime(MINUTE);
  await nora.crmUpdateActivity(id, { done: true });
  expect(await titles()).toEqual(['Second', 'That day', 'Some day', 'First']);
  expect((await dealOf(dealId))?.updatedAt).not.toBe(updatedAt);
  expect(await refusal(nora.crmCreateNote({ body: 'Hm', dealId: 'gone' }))).toBe('This deal no longer exists.');
});

test('a lead becomes one deal that knows what was known of the lead, and can become another one when that is gone', async () => {
  const { id } = await nora.crmCreateLead({ contactName: 'Ida Holm', company: 'Holm Inn', source: 'Fair' });
  await amara.crmCreateNote({ body: 'Likes brass.', leadId: id });
  const deal = await nora.crmConvertLead(id, { amountCents: 5000 });
  expect(deal).toMatchObject({ title: 'Holm Inn', contactName: 'Ida Holm', stageKey: 'appointment' });
  const notes = () => nora.crmNotes({ dealId: deal.id });
  expect(await notes()).toMatchObject([{ body: 'Likes brass.', authorName: 'Amara Osei' }]);

  const lead = async () => (await nora.crmLeads()).find((one) => one.id === id);
  const [contact] = (await nora.listContacts({ q: 'Ida Holm' })).contacts;
  await nora.updateContact(contact?.id ?? '', { lastName: 'Berg' });
  expect(await lead()).toMatchObject({ status: 'converted', convertedDealId: deal.id, contactName: 'Ida Berg' });
  for (const late of [amara.crmConvertLead(id, {}), amara.crmUpdateLead(id, { status: 'qualified' })])
    expect(await refusal(late)).toBe('This lead is on the pipeline already.');

  await nora.crmDeleteDeal(deal.id);
  expect([await notes(), await lead()]).toMatchObject([[], { status: 'qualified', convertedDealId: null }]);
  const other = await nora.crmConvertLead(id, {});
  expect(await nora.crmNotes({ dealId: other.id })).toEqual([]); // The notes of the lead went with the first deal.
});

test('stages can be renamed and added, and none goes while it has deals', async () => {
  const { stages } = (await nora.crmBoard()).pipeline;
  const added = { key: 'trial', label: 'On trial', probability: 70, outcome: 'open' } as const;
  await nora.crmUpdatePipeline({ name: 'Lamps', stages: [added, ...stages] });
  const { id } = await amara.crmCreateDeal({ title: 'Studio', accountName: 'Tern' });
  expect(await dealOf(id)).toMatchObject({ stageLabel: 'On trial', probability: 70 });

  expect(await refusal(nora.crmUpdatePipeline({ stages }))).toContain('“On trial” still has deals.');
  expect(await refusal(nora.crmUpdatePipeline({ stages: [added, added] }))).toBe('Two stages have the same key.');
  await nora.crmDeleteDeal(id);
  expect(await nora.crmUpdatePipeline({ stages })).toMatchObject({ name: 'Lamps', stages });
});

test('a month counts the deals that close in it, in its own currency', async () => {
  const plan = (amountCents: number, stageKey: string, expectedClose = '2031-02-10', currency = 'USD') =>
    nora.crmCreateDeal({ title: stageKey, accountName: 'Tern', amountCents, stageKey, expectedClose, currency });
  await plan(1001, 'won', '2031-02-28');
  await plan(2000, 'contract');
  await plan(4000, 'decision');
  await plan(8001, 'presentation');
  await plan(16000, 'lost');
  await plan(32000, 'won', '2031-03-01');
  await plan(64000, 'won', '2031-02-10', 'EUR');
  const forecast = await amara.crmSetQuota({ period: '2031-02', amountCents: 5000 });
  expect(forecast).toMatchObject({
    quotaCents: 5000,
    closedCents: 1001,
    commitCents: 2000,
    bestCaseCents: 6000,
    pipelineCents: 14001,
    currency: 'USD',
    hasOtherCurrencies: true,
  });
  expect(forecast.deals.map(({ weightedCents }) => weightedCents).sort()).toEqual([0, 1001, 1800, 3200, 4801]);
  expect(await nora.crmForecast('2031-02')).toEqual(forecast);
  expect(await refusal(nora.crmForecast('2031-13'))).toBe('Period: Write the month as 2027-03');
});

test('a deal that is won without a close date has been won today, and one of a table at some time', async () => {
  const about = { title: 'Foyer', accountName: 'Tern' };
  const { id } = await nora.crmCreateDeal(about);
  const today = new Date().toISOString().slice(0, 10);
  expect(await nora.crmUpdateDeal(id, { stageKey: 'won' })).toMatchObject({ expectedClose: today });
  expect(await nora.crmUpdateDeal(id, { stageKey: 'qualified' })).toMatchObject({ expectedClose: null });
  expect(await nora.crmCreateDeal({ ...about, stageKey: 'won' })).toMatchObject({ expectedClose: today });
  await nora.crmImport({ rows: [{ title: 'Old foyer', stage: 'won' }] });
  const { deals } = await nora.crmBoard();
  expect(deals.find(({ title }) => title === 'Old foyer')?.expectedClose ?? null).toBeNull();
});

test('a table can come twice, and one odd address or stage does not hold it up', async () => {
  const rows = [
    { title: 'Window', email: 'noa@arch.test', name: 'Noa Arch', company: 'Arch', amount: 12.5, stage: 'CLOSED won ' },
    { title: 'Door', name: 'Noa Arch', company: 'Arch', stage: 'Dreaming', close: '2027-05-31' },
    { title: 'Stairs', email: 'jo@türen.test', company: 'Arch', stage: 'qualified' },
  ];
  expect(await nora.crmImport({ rows })).toEqual({
    created: 3,
    skipped: 0,
    warnings: [
      'No stage is called “Dreaming”: its deal starts at “Appointment scheduled”.',
      '“jo@türen.test” was left out: it is no address that mail can reach.',
    ],
  });
  const { deals } = await nora.crmBoard();
  expect(deals.filter(({ accountName }) => accountName === 'Arch').reverse()).toMatchObject([
    { title: 'Window', amountCents: 1250, stageKey: 'won', contactEmail: 'noa@arch.test' },
    { title: 'Door', stageKey: 'appointment', expectedClose: '2027-05-31', contactEmail: 'noa@arch.test' },
    { title: 'Stairs', stageKey: 'qualified', contactName: null },
  ]);
  expect(await amara.crmImport({ rows })).toMatchObject({ created: 0, skipped: 3 });
  const { id = '' } = (await nora.crmBoard()).deals.find(({ title }) => title === 'Door') ?? {};
  await nora.crmUpdateDeal(id, { stageKey: 'won' });
  expect(await amara.crmImport({ rows })).toMatchObject({ created: 0, skipped: 3 });
  expect((await amara.crmDeals('NOA@arch')).map(({ title }) => title)).toEqual(['Door', 'Window']);
  expect((await nora.crmAccounts()).find(({ name }) => name === 'Arch')).toMatchObject({ domain: 'arch.test' });
  for (const { id } of (await nora.listContacts({ q: 'noa arch' })).contacts) await nora.deleteContact(id);
  expect(await amara.crmImport({ rows })).toMatchObject({ created: 0, skipped: 3 });
});

test('two deals of one name are two, also when the second one comes later, as after a correction', async () => {
  const rows = [2030, 2031].map((year) => ({ title: 'Window dressing', company: 'Opera', close: `${year}-05-01` }));
  const bringIn = async (some = rows) => (await nora.crmImport({ rows: some })).created;
  expect(await bringIn(rows.slice(0, 1))).toBe(1);
  expect(await bringIn()).toBe(1);
  const [, { id = '' } = {}] = await nora.crmDeals('Window dressing');
  await nora.crmUpdateDeal(id, { stageKey: 'won' });
  expect([await bringIn(), await bringIn(rows.toReversed())]).toEqual([0, 0]);
});

test('two colleagues who bring the same table at once bring each deal once', async () => {
  const rows = Array.from({ length: 50 }, (_, at) => ({ title: `Stand ${at}`, company: 'Fair' }));
  const results = await Promise.all([nora.crmImport({ rows }), amara.crmImport({ rows })]);
  expect(results).toMatchObject([{ created: 50 }, { created: 0, skipped: 50 }]);
});

test('a deal that comes back every year is a new one each time, and one that was won does not come twice', async () => {
  const row = { title: 'Fair booth', company: 'Harbour' };
  const bringIn = async (close?: string) => (await nora.crmImport({ rows: [{ ...row, close }] })).created;
  expect(await bringIn('2030-05-01')).toBe(1);
  expect(await bringIn()).toBe(0);
  const { id = '' } = (await nora.crmDeals(row.title))[0] ?? {};
  await nora.crmUpdateDeal(id, { expectedClose: '2030-06-15', stageKey: 'won' });
  expect(await bringIn('2030-05-01')).toBe(0);
  expect(await nora.crmImport({ rows: [row] })).toMatchObject({
    created: 0,
    warnings: [
      'What was skipped is on the pipeline already.',
      'A deal that was closed and comes again needs a close date.',
    ],
  });
  expect(await bringIn('2031-05-01')).toBe(1);
});

test('who has no part in sales sees nothing of it', async () => {
  const jun = await signIn(server, 'jun@wickford.test');
  expect(await refusal(jun.crmBoard())).toBe(
    'You are not assigned to CRM. An admin assigns people in Admin → Organization.',
  );
});
