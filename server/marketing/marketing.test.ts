import { beforeEach, expect, test, vi } from 'vitest';

import type { SaveCampaign } from '@/shared';
import { DAY, HOUR } from '@/shared/basics/durations';

import { changeOrganization } from '../admin/organization';
import { addUser } from '../auth/accounts';
import { modulePeople } from '../core/access';
import { now as clock, passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { foundOrganization } from '../demo/organization';
import type { OutgoingMail } from '../outbox/outbox';
import { addBlock, removeBlock } from '../relay/blocks';
import { listMessages } from '../relay/log';
import { changeSettings as changeRelay } from '../relay/settings';
import { allowanceOf, countEmails } from '../sending/allowance';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { countOutcome } from './outcomes';
import { countWaiting } from './queue';
import { afterQuietHours } from './timing';

const server = await testServer();

// A studio of its own, in which nothing has happened yet.
const org = server.store.org('brass');
foundOrganization(server.store, org, 'Brass', { email: 'ada@brass.test' });
vi.stubEnv('QUORVANE_ADDRESS', `${server.origin}/`);
const people = Object.entries({ ada: 'member', ben: 'admin' }).map(([name, role]) =>
  addUser(server.store, org, { email: `${name}@brass.test`, fullName: `${name} Brass`, roles: [role] }, 'a password'),
);
const userIds = people.map(({ id }) => id);
modulePeople(org).put({ id: 'marketing', userIds });
const ada = await signIn(server, 'ada@brass.test', 'a password');
const ben = await signIn(server, 'ben@brass.test', 'a password');
const mails = () => org.records<OutgoingMail>('outgoing').all();
const readersOf = (subject: string) =>
  mails()
    .filter((mail) => mail.subject === subject)
    .flatMap(({ to }) => to)
    .sort();
/** Lets time pass, with all the work that waits for it. */
const later = (hours: number) => {
  for (let hour = 0; hour < hours; hour++) {
    passTime(HOUR);
    doDueJobs(server.store);
  }
};
const now = () => {
  for (let round = 0; round < 3; round++) doDueJobs(server.store);
};

const agreed = { consentText: 'Send me news', source: 'test', positiveAct: true } as const;
const newList = async (...emails: string[]) => {
  const { id } = await ada.createAudience('Friends');
  for (const email of emails) await ada.addCampaignContact({ ...agreed, audienceId: id, email, firstName: 'Kim' });
  return id;
};
const write = (input: Partial<SaveCampaign>) =>
  ada.saveCampaign({ name: 'News', subject: 'News', html: '<p>Hi {{first_name}}</p>', ...input });
let count = 0;
let news = '';
beforeEach(async () => {
  news = `News ${++count}`;
  passTime(17 * HOUR); // The last mail is long enough ago.
  await ada.patchCampaignSettings({ postalAddress: '2 Foundry Lane', doubleOptIn: false, approvalRequired: false });
});

/** Where a link in a mail leads. */
const linkIn = (subject: string, text: string) =>
  mails()
    .findLast((mail) => mail.subject === subject)
    ?.body.match(new RegExp(`href="([^"]+)"[^>]*>${text}`))?.[1] ?? '';
const press = (address: string, fields = {}) => fetch(address, { method: 'POST', body: new URLSearchParams(fields) });

test('a campaign goes once to everybody who agreed, and to nobody else', async () => {
  const audienceId = await newList('One@a.test', 'two@a.test', 'three@a.test', 'gone@a.invalid');
  const [, , two] = await ada.listAudienceContacts(audienceId);
  await ada.updateCampaignContact(two?.id ?? '', { status: 'unsubscribed' });
  expect(await ada.addCampaignContact({ ...agreed, audienceId, email: 'TWO@a.test' })).toEqual({
    added: false,
    reason: 'suppressed',
  });
  const { id } = await write({ subject: news, audienceId });
  const elsewhere = await signIn(server, 'ada@brass.test', 'a password'); // One device would repeat the same request, which is done once.
  const sent = await Promise.all([ada, ben, elsewhere].map((client) => refusal(client.sendCampaign(id))));
  expect(sent.filter((answer) => answer === 'accepted')).toHaveLength(1);
  now();
  expect(readersOf(news)).toEqual(['gone@a.invalid', 'one@a.test', 'three@a.test']);
  const { body = '' } = mails().findLast(({ subject }) => subject === news) ?? {};
  expect(body).toMatch(/Hi Kim.*2 Foundry Lane.*Unsubscribe/s);
  expect((await ada.listAudienceContacts(audienceId)).map(({ status }) => status)).toEqual([
    'bounced',
    'subscribed',
    'unsubscribed',
    'subscribed',
  ]);
  expect(await refusal(write({ id }))).toContain('Make a copy');
  expect(await ada.campaignReports()).toMatchObject({ delivered: 2, counts: [{ status: 'delivered' }, { n: 1 }] });
});

test('nobody gets more mail than the organisation allows, nor at night', async () => {
  const audienceId = await newList('often@a.test');
  for (const subject of [news, `${news} again`]) await ada.sendCampaign((await write({ subject, audienceId })).id);
  now();
  expect([readersOf(news), readersOf(`${news} again`)]).toEqual([['often@a.test'], []]);
  later(15);
  expect(readersOf(`${news} again`)).toEqual([]);
  later(2);
  expect(readersOf(`${news} again`)).toEqual(['often@a.test']);
  expect(org.records('marketing-content').all()).toEqual([]); // The content goes once nobody waits for it any more.
});

test.each([
  ['2027-03-01T20:59:00Z', '2027-03-01T20:59:00.000Z'],
  ['2027-03-01T21:00:00Z', '2027-03-02T08:00:00.000Z'],
  ['2027-03-02T07:30:00Z', '2027-03-02T08:00:00.000Z'],
  ['2027-03-02T08:00:00Z', '2027-03-02T08:00:00.000Z'],
  ['2027-03-27T23:00:00Z', '2027-03-28T07:00:00.000Z'], // Summer time begins in this night,
  ['2027-10-30T23:00:00Z', '2027-10-31T08:00:00.000Z'], // and ends in this one.
])('what is due at %s leaves at %s', (time, leaves) => {
  const quiet = { quiet_start: '22:00', quiet_end: '09:00' };
  expect(afterQuietHours(new Date(time), quiet, 'Europe/Berlin').toISOString()).toBe(leaves);
});

test('only the people meant get it: those with a tag, less the ones held out', async () => {
  const { id: audienceId } = await ada.createAudience('Tasters');
  const lines = Array.from({ length: 20 }, (_, index) => `t${index}@a.test,,${index < 10 ? 'vip|"new"' : 'old'}`);
  const csv = ['email,first name,tags', ...lines, 'no address', 't1@A.test'].join('\r\n');
  expect(await ada.importCampaignContacts({ ...agreed, audienceId, csv })).toMatchObject({ imported: 20, skipped: 2 });
  await ada.saveAudienceSegment(audienceId, '{"tags":["VIP","other"]}');
  expect(await refusal(ada.saveAudienceSegment(audienceId, '{"tags"'))).toBe('This filter cannot be read.');
  await ada.sendCampaign((await write({ subject: news, audienceId, holdoutPct: 20 })).id);
  now();
  expect(readersOf(news)).toHaveLength(8);
});

test.each([
  ['First Name,EMAIL\nKim,kim@c.test', { imported: 1, skipped: 0, notes: [] }],
  ['email;first name;tags\nlee@c.test;Lee;vip|old', { imported: 1, skipped: 0, notes: [] }],
  [
    'email, first name, tags\nLast Name,Mailing list,Mail address\nWu,News,kim@c.test',
    { imported: 1, skipped: 0, notes: [] },
  ],
  ['kim@c.test,Kim,vip,gold', { imported: 1, skipped: 0, notes: [expect.stringContaining('“gold”')] }],
  [
    `kim@c.test,Kim,vip|${'far '.repeat(11)}`,
    { imported: 1, skipped: 0, notes: [expect.stringMatching(/too long.*“far far/)] },
  ],
  ['Kim,kim@c.test', 'has to name its columns'],
  ['first name,tags\nKim,vip', 'has to name its columns'],
])('the list %j comes in as it is meant, or not at all', async (csv, outcome) => {
  const { id: audienceId } = await ada.createAudience('Pasted');
  const result = ada.importCampaignContacts({ ...agreed, audienceId, csv });
  if (typeof outcome === 'string') expect(await refusal(result)).toContain(outcome);
  else expect(await result).toEqual(outcome);
  const people = await ada.listAudienceContacts(audienceId);
  expect(people.map(({ email }) => email)).toHaveLength(typeof outcome === 'string' ? 0 : 1);
});

test('what one campaign has promised to its readers is not left for the next one', async () => {
  const { id: audienceId } = await ada.createAudience('Many');
  const csv = Array.from({ length: 150 }, (_, at) => `many${at}@a.test,,`).join('\n');
  await ada.importCampaignContacts({ ...agreed, audienceId, csv });
  const [first, second] = [await write({ audienceId }), await write({ audienceId })];
  const { allowance } = await ada.campaignSettings();
  const used = allowance.includedEmails - allowance.usedEmails - countWaiting(org) - 250;
  countEmails(org, 'campaigns', used);
  await ada.sendCampaign(first.id);
  expect(await refusal(ada.sendCampaign(second.id))).toBe(
    'This campaign reaches 150 people, and 100 e-mails are left this month.',
  );
  countEmails(org, 'campaigns', -used);
  await ada.deleteCampaign(first.id);
  now();
});

test('further columns of a list become fields of the profile, also of those who are on it', async () => {
  const audienceId = await newList('known@c.test');
  const csv = `Email,Birthday,City\nknown@c.test,31.12.1990,Bath\nfresh@c.test,4/12/1990,${'far '.repeat(200)}`;
  const notes = ['1 person on the list got new details.', expect.stringContaining('too long')];
  expect(await ada.importCampaignContacts({ ...agreed, audienceId, csv })).toEqual({ imported: 1, skipped: 0, notes });
  expect((await ada.listAudienceContacts(audienceId)).map(({ fields }) => fields)).toEqual([
    { birthday: '1990-12-04' },
    { firstName: 'Kim', birthday: '1990-12-31', city: 'Bath' },
  ]);

  const american = 'Email,Birthday\nfresh@c.test,4/12/61\nknown@c.test,12/31/61';
  await ada.importCampaignContacts({ ...agreed, audienceId, csv: american });
  expect((await ada.listAudienceContacts(audienceId)).map(({ fields }) => fields?.birthday)).toEqual([
    '1961-04-12',
    '1961-12-31',
  ]);
});

test('what cannot be sent is refused with the reason', async () => {
  const audienceId = await newList('reader@a.test');
  const send = async (input: Partial<SaveCampaign>) => refusal(ada.sendCampaign((await write(input)).id));
  expect(await send({})).toBe('Choose an audience first.');
  expect(await send({ audienceId: (await ada.createAudience('Empty')).id })).toContain('Nobody on “Empty”');
  expect(await send({ audienceId, html: '<p>&nbsp;</p>' })).toBe('The message is empty. Write it first.');
  countEmails(org, 'campaigns', 5000);
  expect(await send({ audienceId })).toBe('This campaign reaches 1 people, and 0 e-mails are left this month.');
  const nextMonth = new Date(clock().getTime() + 32 * DAY).toISOString();
  expect(await refusal(ada.sendCampaign((await write({ audienceId })).id, nextMonth))).toBe('accepted');
  countEmails(org, 'campaigns', -5000);
  const { id } = await write({ audienceId, fromLocal: 'cleo' });
  addUser(server.store, org, { email: 'cleo@brass.test', fullName: 'Cleo Brass', roles: ['member'] }, 'a password');
  expect(await refusal(ada.sendCampaign(id))).toContain('“cleo” is the address of a person');
  await ada.patchCampaignSettings({ postalAddress: '' });
  expect(await send({ audienceId })).toContain('Add your postal address');
  const { issues } = await write({ html: '<p>&nbsp;</p>', subject: '{{city}}' });
  expect(issues?.map(({ detail }) => detail)).toEqual([
    expect.stringContaining('Choose an audience'),
    expect.stringContaining('postal address'),
    'The message is empty.',
    '{{city}} stands for nothing and stays empty.',
  ]);
  expect(await refusal(ada.patchCampaignSettings({ quietStart: '21:00' }))).toBe(
    'Set both quiet hours, or clear both.',
  );
  expect(await refusal(ada.patchCampaignSettings({ quietStart: '24:30', quietEnd: '08:00' }))).toContain(
    'no such time',
  );
});

test('a planned campaign that cannot go out for a day is a draft again, and whoever has written it reads why', async () => {
  const audienceId = await newList('eager@a.test');
  const { id } = await write({ name: news, subject: news, audienceId });
  const statusOf = async () => (await ada.listCampaigns()).find((campaign) => campaign.id === id)?.status;
  await ada.sendCampaign(id, new Date(clock().getTime() + HOUR).toISOString());
  await ada.patchCampaignSettings({ postalAddress: '' });
  later(20);
  expect(await statusOf()).toBe('scheduled');
  later(8);
  expect(await statusOf()).toBe('draft');
  const [letter] = (await ada.listMail('inbox')).messages;
  expect(letter).toMatchObject({ subject: `Not sent: ${news}`, snippet: expect.stringContaining('Add your postal') });
  await ada.patchCampaignSettings({ postalAddress: '2 Foundry Lane' });

  const setOff = (isOff: boolean) => modulePeople(org).put({ id: 'marketing', userIds, isOff });
  await ada.sendCampaign(id, new Date(clock().getTime() + HOUR).toISOString());
  setOff(true);
  later(28);
  setOff(false);
  expect(await statusOf()).toBe('draft');
  later(20);
  expect(readersOf(news)).toEqual([]);
});

test('a campaign that was sent since somebody looked is not deleted as a draft', async () => {
  const { id } = await write({ subject: news, audienceId: await newList('late@b.test') });
  const draft = (await ada.listCampaigns()).find((one) => one.id === id) ?? { id };
  await ben.sendCampaign(id);
  expect(await refusal(ada.deleteCampaign(draft.id, draft))).toContain('has been sent meanwhile');
  now();
  expect(readersOf(news)).toEqual(['late@b.test']);
});

test('a colleague approves what was written, and a change asks for it again', async () => {
  await ada.patchCampaignSettings({ approvalRequired: true });
  const draft = { subject: news, audienceId: await newList('approved@a.test') };
  const { id } = await write(draft);
  expect(await refusal(ada.sendCampaign(id))).toBe('A colleague has to approve this campaign first.');
  expect(await refusal(ada.approveCampaign(id))).toContain('a colleague approves it');
  await ben.approveCampaign(id);
  expect(await write({ ...draft, id, name: 'A better name' })).toMatchObject({ status: 'approved' });
  expect(await write({ ...draft, id, html: '<p>Other words</p>' })).toMatchObject({ status: 'draft' });
  await ben.approveCampaign(id);
  await ada.sendCampaign(id, new Date(Date.now() + 90 * DAY).toISOString());
  expect((await ada.listCampaigns()).find((one) => one.id === id)).toMatchObject({ status: 'scheduled' });
  const { status, issues } = await write({ ...draft, id, html: '<p>The last words</p>' });
  expect([status, issues?.[0]?.detail]).toEqual(['draft', expect.stringContaining('waits until you send it')]);
  await ben.approveCampaign(id);
  await ada.saveAudienceSegment(draft.audienceId, '{"tags":["vip"]}');
  expect((await ada.listCampaigns()).find((one) => one.id === id)).toMatchObject({ status: 'draft' });
  expect(await refusal(ada.sendCampaign(id))).toBe('A colleague has to approve this campaign first.');
  expect(await refusal(ada.patchCampaignSettings({ approvalRequired: false }))).toContain('Only an administrator');
  await ben.patchCampaignSettings({ approvalRequired: false });
  await ada.approveCampaign(id);
  await ben.patchCampaignSettings({ approvalRequired: true });
  expect(await refusal(ada.sendCampaign(id))).toBe('A colleague has to approve this campaign first.');
  await ada.deleteCampaign(id);
});

test('a reader opens, clicks, leaves and comes back, all of which counts', async () => {
  const audienceId = await newList('curious@a.test');
  const html = '<p>Hi {{first_name}}</p><a href=“https://brass.test/größe?a=1&amp;b=2”>Look</a>';
  const [person] = await ada.listAudienceContacts(audienceId);
  await ada.updateCampaignContact(person?.id ?? '', { fields: { firstName: '<b>Kim' } });
  await ada.sendCampaign((await write({ subject: news, html, audienceId })).id);
  now();
  expect(mails().findLast(({ subject }) => subject === news)?.body).toContain('Hi &lt;b&gt;Kim');
  for (const _ of [1, 2]) {
    const answer = await fetch(linkIn(news, 'Look'), { redirect: 'manual' });
    expect(answer.headers.get('location')).toBe('https://brass.test/gr%C3%B6%C3%9Fe?a=1&b=2');
  }
  expect((await ada.campaignReports()).counts).toEqual(
    expect.arrayContaining([
      { status: 'open', n: 1 },
      { status: 'click', n: 1 },
    ]),
  );
  const status = async () => (await ada.listAudienceContacts(audienceId))[0]?.status;
  const leave = linkIn(news, 'Unsubscribe');
  expect(await (await fetch(leave)).text()).toContain('We will stop writing to curious@a.test.');
  expect(await status()).toBe('subscribed');
  expect(await (await press(leave)).text()).toMatch(/You get no mail from us.*Subscribe again/s);
  expect(await status()).toBe('unsubscribed');
  await press(linkIn(news, 'Preferences'), { act: 'return', firstName: 'Kim' });
  expect(await status()).toBe('subscribed');
  const complained = await press(linkIn(news, 'Preferences'), { act: 'complain' });
  expect(await complained.text()).not.toContain('Subscribe again'); // To subscribe again would be refused.
  expect(await status()).toBe('suppressed');
  await press(linkIn(news, 'Unsubscribe'));
  expect((await press(linkIn(news, 'Preferences'), { act: 'return' })).status).toBe(409);

  await ada.deleteCampaignContact(person?.id ?? '');
  await press(linkIn(news, 'Unsubscribe'));
  const { endpoint = '' } = await ada.saveForm({ name: 'Again', consentText: 'News', audienceId });
  await press(endpoint, { email: 'curious@a.test', consent: 'on' }); // A stranger may have typed the address.
  expect(readersOf('Do you want mail from Brass?')).not.toContain('curious@a.test');
});

test('a colleague, who knows the ids of people, brings back nobody who has left', async () => {
  const audienceId = await newList('gone@a.test');
  const [person] = await ada.listAudienceContacts(audienceId);
  const page = (name: string) => `${server.origin}/news/${org.id}/${name}/${person?.id}`;
  // Old mail has links of this kind, and whoever wants no more of it is heard.
  expect((await press(page('unsubscribe'))).status).toBe(200);
  for (const act of ['return', 'save'])
    expect((await press(page('preferences'), { act, firstName: 'Eve' })).status).toBe(403);
  expect(await ada.listAudienceContacts(audienceId)).toMatchObject([
    { status: 'unsubscribed', fields: { firstName: 'Kim' } },
  ]);
});

test.each(['before', 'after'])('whoever was deleted leaves by their old mail, %s they come in again', async (time) => {
  const email = `${time}@a.test`;
  const audienceId = await newList(email);
  await ada.sendCampaign((await write({ subject: news, audienceId })).id);
  now();
  await ada.deleteCampaignContact((await ada.listAudienceContacts(audienceId))[0]?.id ?? '');
  expect(JSON.stringify(org.records('former-subscriber').all())).not.toContain(email);
  const comeAgain = () => ada.importCampaignContacts({ ...agreed, audienceId, csv: email });
  if (time === 'after') expect(await comeAgain()).toMatchObject({ imported: 1, skipped: 0 });
  expect(await (await press(linkIn(news, 'Unsubscribe'))).text()).toContain('You get no mail from us.');
  if (time === 'before') expect(await comeAgain()).toMatchObject({ imported: 0, skipped: 1 });
  expect(await refusal(ada.sendCampaign((await write({ audienceId })).id))).toContain('Nobody on “Friends”');
});

test('what a colleague has blocked is not taken back by its reader, whose own “no” outlives the block', async () => {
  const audienceId = await newList('blocked@a.test');
  const block = { email: 'blocked@a.test', stream: 'campaigns', reason: 'manual' } as const;
  await ada.sendCampaign((await write({ subject: news, audienceId })).id);
  now();
  addBlock(org, block);
  expect(await ada.listAudienceContacts(audienceId)).toMatchObject([{ status: 'suppressed' }]);
  const page = linkIn(news, 'Preferences');
  expect(await (await fetch(page)).text()).toContain('You get no mail from us.');
  expect(await (await press(linkIn(news, 'Unsubscribe'))).text()).not.toContain('Subscribe again');
  expect((await press(page, { act: 'return' })).status).toBe(409);
  removeBlock(org, block);
  expect(await ada.addCampaignContact({ ...agreed, audienceId, email: block.email })).toMatchObject({ added: false });
  addBlock(org, block);
  expect((await press(page, { act: 'return' })).status).toBe(409);
  const [person] = await ada.listAudienceContacts(audienceId);
  expect(await refusal(ada.deleteCampaignContact(person?.id ?? '', person))).toBe('accepted');
});

test('who fills in a public form confirms first, and a plain form gets a page', async () => {
  await ada.patchCampaignSettings({ doubleOptIn: true });
  const audienceId = await newList();
  const { endpoint = '' } = await ada.saveForm({ name: 'Shop', consentText: 'News', audienceId });
  const refused = await press(endpoint, { email: 'kim@a.test' });
  expect([refused.status, await refused.text()]).toEqual([400, expect.stringContaining('<h1>Tick the box')]);
  const json = { method: 'POST', headers: { 'content-type': 'application/json' } };
  const answer = await fetch(endpoint, { ...json, body: '{"email":"kim@a.test","consent":true}' });
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([200, '*']);
  for (const _ of [1, 2, 3]) {
    await press(endpoint, { email: 'KIM@a.test', consent: 'on' }); // A stranger may have typed the address.
    later(24);
  }
  const question = 'Do you want mail from Brass?';
  expect(readersOf(question)).toEqual(['kim@a.test']);
  expect(await ada.listAudienceContacts(audienceId)).toMatchObject([{ status: 'pending' }]);
  const welcome = await press(linkIn(question, 'Yes'));
  expect(await (await press(welcome.url, { act: 'save', firstName: 'Kim' })).text()).toContain('value="Kim"');
  expect(await ada.listAudienceContacts(audienceId)).toMatchObject([{ status: 'subscribed' }]);
});

test('whoever has left and signs up again, even on the same day, confirms and joins that list only', async () => {
  const before = await newList('back@a.test');
  const audienceId = await newList();
  const { endpoint = '' } = await ada.saveForm({ name: 'Readings', consentText: 'Readings', audienceId });
  const [person] = await ada.listAudienceContacts(before);
  for (const letters of [1, 2]) {
    await ada.updateCampaignContact(person?.id ?? '', { status: 'unsubscribed' });
    await press(endpoint, { email: 'back@a.test', consent: 'on' });
    now();
    expect(readersOf('Do you want mail from Brass?').filter((email) => email === 'back@a.test')).toHaveLength(letters);
    await press(linkIn('Do you want mail from Brass?', 'Yes'));
    expect(await ada.listAudienceContacts(audienceId)).toMatchObject([{ status: 'subscribed' }]);
    expect(await ada.listAudienceContacts(before)).toEqual([]);
  }
});

test('who confirms for a list that is gone reads that they are on none, and costs nothing', async () => {
  await ada.patchCampaignSettings({ doubleOptIn: true });
  const counted = async () => (await ada.campaignSettings()).allowance.usedContacts;
  const before = await counted();
  const audienceId = await newList('late@a.test');
  expect(await counted()).toBe(before + 1);
  await ada.deleteAudience(audienceId);
  const letter = mails().findLast(({ to }) => to.includes('late@a.test'));
  const yes = letter?.body.match(/href="([^"]+)"/)?.[1] ?? '';
  expect(await (await press(yes)).text()).toContain('You are on none of our lists at the moment.');
  expect(await counted()).toBe(before);
  const late = (await ada.listUnlistedContacts()).find(({ email }) => email === 'late@a.test');
  await ada.deleteCampaignContact(late?.id ?? '', late);
  expect((await fetch(yes)).status).toBe(404); // Nobody is asked in vain.
});

test('confirmations go through Relay, with its blocks, its log and its count, and wait while it is paused', async () => {
  const audienceId = await newList();
  await ada.patchCampaignSettings({ doubleOptIn: true });
  const add = (email: string) => ada.addCampaignContact({ ...agreed, audienceId, email });
  const asked = () => readersOf('Do you want mail from Brass?').filter((email) => email.endsWith('@relay.test'));
  const used = allowanceOf(org, 'relay').usedEmails;
  addBlock(org, { email: 'blocked@relay.test', stream: 'relay', reason: 'manual' });
  changeRelay(org, { relay_paused: true });
  for (const name of ['blocked', 'free']) await add(`${name}@relay.test`);
  later(2);
  expect(asked()).toEqual([]);
  changeRelay(org, { relay_paused: false });
  later(1);
  expect(asked()).toEqual(['free@relay.test']);
  expect(allowanceOf(org, 'relay').usedEmails).toBe(used + 1);
  expect(
    listMessages(org)
      .slice(0, 2)
      .map(({ status }) => status)
      .sort(),
  ).toEqual(['accepted', 'suppressed']);
});

test('an import counts each newcomer once, and nobody who was on the list before', async () => {
  const audienceId = await newList('old@c.test');
  await ada.patchCampaignSettings({ doubleOptIn: true });
  const paste = (csv: string) => ada.importCampaignContacts({ ...agreed, audienceId, csv });
  expect(await paste('old@c.test\nnew@c.test\nNew@c.test')).toMatchObject({ imported: 1, skipped: 2 });
  expect(await paste('new@c.test')).toMatchObject({ imported: 0, skipped: 1 }); // The person has not confirmed yet.
  await ada.patchCampaignSettings({ doubleOptIn: false });
  expect(await paste('new@c.test')).toMatchObject({ imported: 1, skipped: 0 }); // Nobody has to confirm any more.
});

test('a long list is copied whole, and its people are on none as soon as both are deleted', async () => {
  const audienceId = await newList();
  const csv = Array.from({ length: 450 }, (_, at) => `member${at}@long.test`).join('\n');
  await ada.importCampaignContacts({ ...agreed, audienceId, csv });
  const before = (await ada.listUnlistedContacts()).length;
  await ada.duplicateAudience(audienceId);
  const lists = (await ada.listAudiences()).filter(({ members }) => members === 450);
  expect(lists.map(({ name }) => name)).toEqual(['Friends', 'Friends copy']);
  for (const list of lists) await ada.deleteAudience(list.id, list);
  expect((await ada.listUnlistedContacts()).length - before).toBe(450);
});

test('a flow waits, writes, and goes on only for people with its tag', async () => {
  const audienceId = await newList();
  const steps = [
    { type: 'send', subject: `${news} welcome`, html: '<p>Welcome</p>' },
    { type: 'wait', hours: 30 },
    { type: 'branch', tag: 'vip' },
    { type: 'send', subject: `${news} for you`, html: '<p>For you</p>' },
  ];
  const definitionJson = JSON.stringify({ trigger: { type: 'joined', audienceId }, steps });
  const { id } = await ada.saveAutomation({ name: 'Welcome', enabled: true, definitionJson });
  const csv = 'kim@b.test,,vip\nlee@b.test,,';
  await ada.importCampaignContacts({ ...agreed, audienceId, csv });
  now();
  expect(readersOf(`${news} welcome`)).toEqual(['kim@b.test', 'lee@b.test']);
  await ada.addCampaignContact({ ...agreed, audienceId, email: 'late@b.test' });
  later(31);
  expect(readersOf(`${news} for you`)).toEqual(['kim@b.test']);
  await ada.deleteAutomation(id);
});

test.each(['its list', 'all lists'])('a flow that was off writes to nobody who has left %s meanwhile', async (left) => {
  const audienceId = await newList();
  const steps = [
    { type: 'wait', hours: 20 },
    { type: 'send', subject: news, html: '<p>Hello</p>' },
  ];
  const definitionJson = JSON.stringify({
    trigger: { type: 'joined', ...(left === 'its list' && { audienceId }) },
    steps,
  });
  const flow = await ada.saveAutomation({ name: 'Later', enabled: true, definitionJson });
  for (const email of ['ivy@b.test', 'max@b.test']) await ada.addCampaignContact({ ...agreed, audienceId, email });
  now();
  const [max] = await ada.listAudienceContacts(audienceId);
  await ada.saveAutomation({ ...flow, enabled: false });
  later(30);
  expect(readersOf(news)).toEqual([]);
  await ada.removeAudienceMember(audienceId, max?.id ?? '');
  await ada.saveAutomation({ ...flow, enabled: true });
  later(2);
  expect(readersOf(news)).toEqual(['ivy@b.test']);
  await ada.deleteAutomation(flow.id);
});

test('a flow tells nothing more to an address that it no longer names', async () => {
  const audienceId = await newList();
  const definition = (url: string) =>
    JSON.stringify({ trigger: { type: 'joined', audienceId }, steps: [{ type: 'webhook', url }] });
  const flow = await ada.saveAutomation({
    name: 'Tell',
    enabled: true,
    definitionJson: definition('https://old.test'),
  });
  await ada.addCampaignContact({ ...agreed, audienceId, email: 'ivy@b.test' });
  now();
  const waiting = () => org.records<{ id: string; ownerId: string }>('web-delivery').count({ ownerId: flow.id });
  expect(waiting()).toBe(1);
  await ada.saveAutomation({ ...flow, definitionJson: definition('https://new.test') });
  expect(waiting()).toBe(0);
});

test('other programs hear of somebody who wants no more mail, also when they are on no list any more', async () => {
  const audienceId = await newList('ivy@b.test');
  const [ivy] = await ada.listAudienceContacts(audienceId);
  const steps = [{ type: 'webhook', url: 'https://shop.test' }];
  const definitionJson = JSON.stringify({ trigger: { type: 'unsubscribed' }, steps });
  const { id: ownerId } = await ada.saveAutomation({ name: 'Tell', enabled: true, definitionJson });
  await ada.removeAudienceMember(audienceId, ivy?.id ?? '');
  await ada.updateCampaignContact(ivy?.id ?? '', { status: 'unsubscribed' });
  now();
  expect(org.records<{ id: string; ownerId: string }>('web-delivery').count({ ownerId })).toBe(1);
});

test('nobody within a flow loses a letter, whatever happens to it on the way', async () => {
  const audienceId = await newList();
  const send = (subject: string) => ({ type: 'send', subject, html: '<p>Hello</p>' });
  const wait = (hours: number) => ({ type: 'wait', hours });
  const definition = (...steps: object[]) => JSON.stringify({ trigger: { type: 'joined', audienceId }, steps });
  const [first, second, third] = [1, 2, 3].map((number) => `${news} letter ${number}`) as [string, string, string];
  const definitionJson = definition(wait(1), send('Wrnog'), wait(20), send(second), wait(20), send(third));
  const flow = await ada.saveAutomation({ name: 'Letters', enabled: true, definitionJson });
  const quietFrom = new Date(clock().getTime() + HOUR).toISOString().slice(11, 16);
  const quietUntil = new Date(clock().getTime() + 11 * HOUR).toISOString().slice(11, 16);
  await ada.patchCampaignSettings({ quietStart: quietFrom, quietEnd: quietUntil });
  await ada.addCampaignContact({ ...agreed, audienceId, email: 'flow@b.test' });
  later(3);
  await ada.saveAutomation({ ...flow, enabled: false });
  const mended = { ...flow, definitionJson: definition(send(first), wait(20), send(second), wait(20), send(third)) };
  await ada.saveAutomation(mended);
  later(1);
  expect(readersOf(first)).toEqual([]);
  await ada.patchCampaignSettings({ quietStart: null, quietEnd: null }); // Mail that waits for the morning goes out at once.
  now();
  expect([readersOf('Wrnog'), readersOf(first)]).toEqual([[], ['flow@b.test']]);

  await ada.saveAutomation({ ...mended, definitionJson: definition(send(second), wait(20), send(third)) });
  countEmails(org, 'campaigns', 5000);
  later(21);
  expect(readersOf(second)).toEqual([]);
  countEmails(org, 'campaigns', -5000); // The count is as low as in the next month.
  await ada.patchCampaignSettings({ overageEnabled: false });
  now();
  expect(readersOf(second)).toEqual(['flow@b.test']);
  later(22);
  expect([first, second, third].map((subject) => readersOf(subject).length)).toEqual([1, 1, 1]);
  await ada.deleteAutomation(flow.id);
});

test('a flow starts with a list that is there, and by a colleague where one has to approve', async () => {
  const audienceId = await newList();
  const write = (trigger: object) =>
    JSON.stringify({ trigger: { type: 'joined', ...trigger }, steps: [{ type: 'wait', hours: 1 }] });
  const flow = await ada.saveAutomation({ name: 'Hello', enabled: true, definitionJson: write({ audienceId }) });
  await ada.deleteAudience(audienceId);
  expect((await ada.listAutomations()).find(({ id }) => id === flow.id)).toMatchObject({ enabled: false });
  expect(await refusal(ada.saveAutomation(flow))).toBe('The list of this flow is gone. Choose another one.');

  await ada.patchCampaignSettings({ approvalRequired: true });
  const mended = { ...flow, definitionJson: write({}) };
  expect(await refusal(ada.saveAutomation(mended))).toContain('a colleague switches it on');
  await ada.saveAutomation({ ...mended, enabled: false });
  expect(await refusal(ada.saveAutomation(mended))).toContain('a colleague switches it on');
  await ben.saveAutomation(mended);
  for (const enabled of [false, true]) await ada.saveAutomation({ ...mended, enabled }); // Switching it off and on changes nothing in the flow.
  await ada.deleteAutomation(flow.id);
});

test('no letter goes out without the postal address', async () => {
  const audienceId = await newList('proper@a.test');
  await ada.sendCampaign((await write({ subject: news, audienceId })).id);
  await ada.patchCampaignSettings({ postalAddress: '' });
  later(2);
  expect(readersOf(news)).toEqual([]);
  const definitionJson = JSON.stringify({
    trigger: { type: 'joined' },
    steps: [{ type: 'send', subject: 'Hi', html: 'Hi' }],
  });
  expect(await refusal(ada.saveAutomation({ name: 'Hi', enabled: true, definitionJson }))).toContain('Add your postal');
  await ada.patchCampaignSettings({ postalAddress: '2 Foundry Lane' });
  later(1);
  expect(readersOf(news)).toEqual(['proper@a.test']);
});

test('whoever is taken off a list does not get the campaign that waits for them, and the others do without the list', async () => {
  const audienceId = await newList('stay@a.test', 'leave@a.test');
  const send = async (subject: string) => ada.sendCampaign((await write({ subject, audienceId })).id);
  await send(`${news} first`);
  now();
  await send(news); // The letter waits, since its readers have had one today.
  const [leaving] = await ada.listAudienceContacts(audienceId);
  await ada.removeAudienceMember(audienceId, leaving?.id ?? '');
  await ada.deleteAudience(audienceId);
  later(17);
  expect(readersOf(news)).toEqual(['stay@a.test']);
});

test('a date on the profile starts a flow on its day, in the time zone of the organisation', async () => {
  const audienceId = await newList('born@b.test');
  const [person] = await ada.listAudienceContacts(audienceId);
  const soon = new Date(clock().getTime() + 48 * HOUR).toISOString().slice(5, 10);
  await ada.updateCampaignContact(person?.id ?? '', { fields: { birthday: `1990-${soon}` } });
  changeOrganization(org, { timezone: 'Pacific/Honolulu' }); // In Honolulu it is still yesterday when it is morning at the server.
  const trigger = { type: 'date', dateField: 'Birthday' };
  const definitionJson = JSON.stringify({ trigger, steps: [{ type: 'send', subject: news, html: '<p>Cake</p>' }] });
  await ada.saveAutomation({ name: 'Birthdays', enabled: true, definitionJson });
  later(24 * 4);
  expect(readersOf(news)).toEqual(['born@b.test']);
});

test('complaints pause sending until somebody resumes it or they have dropped, and what waits goes out then', async () => {
  const audienceId = await newList('patient@a.test');
  countOutcome(org, 'complaint');
  expect(await ada.campaignReports()).toMatchObject({ paused: false });
  countOutcome(org, 'delivered', 1000);
  await ada.sendCampaign((await write({ subject: news, audienceId })).id);
  countOutcome(org, 'complaint', 3);
  now();
  expect(readersOf(news)).toEqual([]);
  expect(await refusal(ada.sendCampaign((await write({ audienceId })).id))).toContain('Sending is paused.');
  await ada.unpauseCampaigns();
  now();
  expect(readersOf(news)).toEqual(['patient@a.test']);
  expect(await ada.campaignSettings()).toMatchObject({ campaigns_paused: false });

  countOutcome(org, 'complaint');
  expect(await ada.campaignSettings()).toMatchObject({ campaigns_paused: true });
  later(24 * 8);
  expect(await ada.campaignSettings()).toMatchObject({ campaigns_paused: false });
});

test('mail waits while Campaigns is switched off', async () => {
  const audienceId = await newList('calm@a.test');
  await ada.sendCampaign((await write({ subject: news, audienceId })).id);
  const { endpoint = '' } = await ada.saveForm({ name: 'Calm', consentText: 'News', audienceId });
  const turn = (isOff: boolean) =>
    modulePeople(org).put({ id: 'marketing', userIds: people.map(({ id }) => id), isOff });
  turn(true);
  expect((await press(endpoint, { email: 'kim@d.test', consent: 'on' })).status).toBe(403);
  later(3);
  expect(readersOf(news)).toEqual([]);
  turn(false);
  later(1);
  expect(readersOf(news)).toEqual(['calm@a.test']);
});

test('a test reaches the person who asks for it, and other organisations see nothing', async () => {
  const { id } = await write({ subject: `${news} {{first_name}}` });
  await ben.testCampaign(id);
  expect((await ben.listMail('inbox')).messages.map(({ subject }) => subject)).toContain(`${news} ben`);
  const nora = await signIn(server);
  expect(await refusal(nora.previewCampaign(id))).toBe('This campaign no longer exists.');
});

test('a birthday on a leap day comes every year, also when the server was off that morning', async () => {
  passTime(Date.parse('2041-02-26T12:00Z') - clock().getTime());
  const later = await signIn(server, 'ada@brass.test', 'a password');
  const { id: audienceId } = await later.createAudience('Leaping');
  await later.addCampaignContact({ ...agreed, audienceId, email: 'leap@b.test' });
  const [person] = await later.listAudienceContacts(audienceId);
  await later.updateCampaignContact(person?.id ?? '', { fields: { born: '02-29' } });
  const steps = [{ type: 'send', subject: news, html: '<p>Cake</p>' }];
  const definitionJson = JSON.stringify({ trigger: { type: 'date', dateField: 'born' }, steps });
  await later.saveAutomation({ name: 'Leap days', enabled: true, definitionJson });
  now();
  expect(readersOf(news)).toEqual([]);
  passTime(72 * HOUR);
  now();
  expect(readersOf(news)).toEqual(['leap@b.test']);
});
