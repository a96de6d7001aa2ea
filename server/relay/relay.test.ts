import { createHash, createHmac } from 'node:crypto';
import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';

import { expect, test, vi } from 'vitest';

import { DAY, HOUR } from '@/shared/basics/durations';

import { addUser } from '../auth/accounts';
import { modulePeople } from '../core/access';
import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { foundOrganization } from '../demo/organization';
import { publishDomain } from '../dns/records';
import type { OutgoingMail } from '../outbox/outbox';
import { countEmails } from '../sending/allowance';
import { changePool } from '../sending/pool';
import { suppress } from '../sending/suppressions';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { addDomain, removeDomain } from './domains';
import { complain } from './log';
import { changeSettings } from './settings';

const server = await testServer();
const { store } = server;

// A studio of its own, in which nothing has been sent yet.
const org = store.org('brass');
foundOrganization(store, org, 'Brass', { email: 'ada@brass.test' });
const { id } = addUser(store, org, { email: 'ada@brass.test', fullName: 'Ada Brass', roles: ['owner'] }, 'a password');
modulePeople(org).put({ id: 'relay', userIds: [id] });
const ada = await signIn(server, 'ada@brass.test', 'a password');

const { id: sendingId } = await ada.addRelayDomain('mail.brass.test');
publishDomain(store, 'mail.brass.test');
const sending = await ada.verifyRelayDomain(sendingId);

const receipt = { to: 'kim@shop.test', subject: 'Your receipt', html: '<p>Thanks.</p>' };
const outgoing = () => org.records<OutgoingMail>('outgoing').all();
const latest = async () => (await ada.relayActivity())[0];
const used = async () => (await ada.relayAllowance()).usedEmails;

const send = async (authorization: string, path = 'send', method = 'POST', message: object = receipt) => {
  const answer = await fetch(`${server.origin}/api/v1/relay/${path}`, {
    method,
    headers: { authorization, 'content-type': 'application/json' },
    ...(method === 'POST' && { body: JSON.stringify(message) }),
  });
  return [answer.status, await answer.json()];
};
const basic = (name: string, secret: string) => `Basic ${Buffer.from(`${name}:${secret}`).toString('base64')}`;

test('live mail waits for a verified domain, then arrives outside and in mailboxes here', async () => {
  await ada.deleteRelayDomain(sending.id, sending);
  expect(await ada.sendRelay({ ...receipt, sandbox: true })).toMatchObject({ status: 'accepted' });
  expect(await refusal(ada.sendRelay(receipt))).toContain('Verify a sending domain first.');
  const { id: domainId, records } = await ada.addRelayDomain('Mail.Brass.test');
  expect(new Set(records.map(({ type, host }) => `${type} ${host}`)).size).toBe(records.length);
  expect(await ada.verifyRelayDomain(domainId)).toMatchObject({
    verifiedAt: null,
    verifyNote: expect.stringContaining('no record yet at'),
  });
  publishDomain(store, 'mail.brass.test');
  expect((await ada.verifyRelayDomain(domainId)).verifiedAt).not.toBeNull();

  expect(await used()).toBe(0);
  await ada.sendRelay(receipt);
  const pdf = { filename: 'receipt.pdf', contentType: 'application/pdf', contentBase64: 'JVBERg==' };
  await ada.sendRelay({ ...receipt, to: 'ADA@brass.test', attachments: [pdf] });
  expect(outgoing()).toMatchObject([{ from: 'Brass <receipts@mail.brass.test>', to: ['kim@shop.test'] }]);
  const { messages } = await ada.listMail('inbox', 'receipt');
  expect(messages).toHaveLength(1);
  expect((await ada.getMail(messages[0]?.id ?? '')).attachments).toMatchObject([{ filename: 'receipt.pdf', size: 4 }]);
  expect([await used(), (await ada.relayActivity()).map(({ sandbox }) => sandbox)]).toEqual([2, [false, false, true]]);
});

test.each([
  ['quorvane.test', 'belongs to the platform'],
  ['wickford.test', 'belongs to another organization'],
  ['mail.brass.test', 'is on your list already'],
  ['not a domain', 'is not a domain'],
  ['-a.test', 'is not a domain'],
])('%s is no sending domain', async (name, reason) =>
  expect(await refusal(ada.addRelayDomain(name))).toContain(reason),
);

test('what another organization does with the same domain changes nothing here', async () => {
  const others = store.org('glass');
  const { id: theirs } = addDomain(store, others, 'post.brass.test');
  const { id: ours } = await ada.addRelayDomain('post.brass.test');
  publishDomain(store, 'post.brass.test');
  removeDomain(store, others, theirs, {});
  expect((await ada.verifyRelayDomain(ours)).verifiedAt).not.toBeNull();
  await ada.deleteRelayDomain(ours);
});

test('a key sends as long as it lives, with its secret shown once and known to nobody', async () => {
  const key = await ada.createRelayKey({ label: 'Till' });
  const smtp = await ada.createRelaySmtp();
  const bearer = `Bearer ${key.secret}`;
  const basicAuth = basic(smtp.username, smtp.secret);
  expect(await send(bearer)).toMatchObject([200, { status: 'accepted' }]);
  expect(await send(basicAuth, 'smtp/send')).toMatchObject([200, { status: 'accepted' }]);
  expect((await send(bearer, 'activity', 'GET'))[0]).toBe(200);
  expect(await send(basicAuth, 'activity', 'GET')).toEqual([403, { message: 'This credential may not read.' }]);
  expect((await send(bearer, 'keys', 'GET'))[0]).toBe(401);
  expect(await send(basic(smtp.username, 'guess'))).toEqual([401, { message: 'This credential is not known.' }]);

  const kept = JSON.stringify([await ada.listRelayKeys(), org.records('relay-credential').all()]);
  expect(kept).toContain(key.prefix);
  for (const { secret } of [key, smtp]) expect(kept).not.toContain(secret);

  await ada.patchRelayKey(key.id, { scopes: ['read'] });
  expect((await send(bearer))[0]).toBe(403);
  await ada.patchRelayKey(key.id, { scopes: ['send'], allowIps: ['203.0.113.9'] });
  expect((await send(bearer))[0]).toBe(403);
  await ada.patchRelayKey(key.id, { allowIps: [] });
  expect((await send(bearer))[0]).toBe(200);
  await ada.revokeRelayKey(key.id);
  await ada.revokeRelaySmtp(smtp.id);
  for (const credential of [bearer, basicAuth])
    expect(await send(credential)).toEqual([401, { message: 'This credential has been revoked.' }]);
  expect(await ada.listRelayKeys()).toMatchObject([{ label: 'Till', revokedAt: expect.any(String) }]);
});

test('whoever shuts somebody out reads what goes on without them, and that says how its maker stands', async () => {
  const about = { email: 'ben@brass.test', fullName: 'Ben Brass', roles: ['owner'] };
  const { id: benId } = addUser(store, org, about, 'a password');
  modulePeople(org).put({ id: 'relay', userIds: [id, benId] });
  const ben = await signIn(server, 'ben@brass.test', 'a password');
  await ben.revokeRelayKey((await ben.createRelayKey({ label: 'Old till' })).id);
  const { secret } = await ben.createRelayKey({ label: 'Shop' });
  await ben.createRelayWebhook('https://ben.example/mail');
  const findBen = async () => (await ada.adminListUsers()).find((one) => one.id === benId);
  expect(await findBen()).toMatchObject({ relayKeys: ['Shop'], relayWebhooks: ['https://ben.example/mail'] });
  await ada.adminCreateRole({ key: 'apprentice', name: 'Apprentice' });
  const shutOut = {
    barred: () => ada.adminUpdateUser(benId, { roles: ['apprentice'] }),
    disabled: () => ada.adminUpdateUser(benId, { status: 'disabled' }),
    left: async () => ada.adminRemoveUser(benId, await findBen()),
  };
  for (const [standing, act] of Object.entries(shutOut)) {
    await act();
    const made = [(await ada.listRelayKeys())[0], (await ada.listRelayWebhooks())[0]];
    const madeBy = { name: 'Ben Brass', standing };
    expect(made).toMatchObject([{ madeBy }, { madeBy }]);
  }
  expect((await send(`Bearer ${secret}`))[0]).toBe(200);
});

test('what must not be sent is refused in words, and the log tells of its recipient', async () => {
  const mails = outgoing().length;
  expect(await refusal(ada.sendRelay({ ...receipt, html: 'Shop <b>now</b>' }))).toContain('reads like a promotion');
  expect(await refusal(ada.sendRelay({ to: receipt.to, html: '<p> </p>' }))).toContain('Write a subject');
  expect(await refusal(ada.sendRelay({ ...receipt, fromLocal: 'News' }))).toContain('reserved for Campaigns');
  expect(await refusal(ada.sendRelay({ ...receipt, fromLocal: 'Ada' }))).toContain('“ada” is the address of a person');
  expect(await refusal(ada.sendRelay({ ...receipt, to: 'old@gone.invalid' }))).toContain('bounced');
  expect(await latest()).toMatchObject({ recipient: 'old@gone.invalid', status: 'bounced' });
  expect(await refusal(ada.sendRelay({ ...receipt, to: 'Old@gone.invalid' }))).toContain('is blocked (bounced)');
  expect(await latest()).toMatchObject({ recipient: 'Old@gone.invalid', status: 'suppressed' });

  changeSettings(org, { relay_paused: true });
  expect(await refusal(ada.sendRelay({ ...receipt, sandbox: true }))).toContain('Relay is paused');
  await ada.unpauseRelay();
  countEmails(org, 'relay', 3000);
  expect(await refusal(ada.sendRelay(receipt))).toContain('3000 emails of this month are used up');
  expect(outgoing()).toHaveLength(mails);
  await ada.patchRelaySettings({ overageEnabled: true, validationEnabled: true });
  await ada.sendRelay(receipt);
  expect(await refusal(ada.sendRelay({ ...receipt, to: 'nobody@brass.test' }))).toContain('so nothing was sent');
  expect((await ada.relaySettings()).allowance.catalogNote).toContain('2 address checks this month.');
});

test('a template keeps what stood there before, and is filled with text', async () => {
  const input = { name: 'Receipt', subject: 'For {{name}}', html: "<p title='{{name}}'>{{name}} pays {{amount}}</p>" };
  const { id: templateId } = await ada.saveRelayTemplate(input);
  await ada.saveRelayTemplate({ ...input, id: templateId, tracking: true });
  const changed = await ada.saveRelayTemplate({ ...input, id: templateId, subject: 'Thanks' });
  expect(changed.versions).toMatchObject([{ subject: 'For {{name}}' }]);
  expect(await ada.restoreRelayTemplate(templateId, 0)).toMatchObject({
    subject: 'For {{name}}',
    versions: [{ subject: 'Thanks' }],
  });
  await ada.sendRelay({ to: receipt.to, templateId, vars: { name: "<Kim' style='x>" } });
  const kim = '&lt;Kim&#39; style=&#39;x&gt;';
  expect(outgoing().at(-1)).toMatchObject({
    subject: "For <Kim' style='x>",
    body: `<p title='${kim}'>${kim} pays {{amount}}</p>`,
  });
  expect(await refusal(ada.saveRelayTemplate({ ...input, fromLocal: ' NEWS ' }))).toContain('reserved for Campaigns');
});

test('a tracked message tells who has opened it, and its links still lead where they led', async () => {
  await ada.patchRelaySettings({ trackingDefault: true });
  await ada.sendRelay({ ...receipt, html: '<a href="https://brass.test/?a=1&amp;b=2">Order</a>' });
  const [, link = ''] =
    outgoing()
      .at(-1)
      ?.body.match(/href="([^"]+)"/) ?? [];
  const answer = await fetch(link, { redirect: 'manual' });
  expect(answer.headers.get('location')).toBe('https://brass.test/?a=1&b=2');
  const { counts } = await ada.relayReports();
  expect(counts).toEqual(expect.arrayContaining(['open', 'click'].map((status) => ({ status, n: 1 }))));
  await ada.patchRelaySettings({ trackingDefault: false });
});

test('a message for later goes out when its time has come, and waits while Relay is paused', async () => {
  const scheduledAt = new Date(Date.now() + HOUR).toISOString();
  await ada.sendRelay({ ...receipt, subject: 'Later', scheduledAt });
  expect(await latest()).toMatchObject({ subject: 'Later', status: 'scheduled' });
  changeSettings(org, { relay_paused: true });
  passTime(3_700_000);
  doDueJobs(store);
  expect(outgoing().at(-1)?.subject).not.toBe('Later');
  changeSettings(org, { relay_paused: false });
  passTime(3_700_000);
  doDueJobs(store);
  expect(outgoing().at(-1)?.subject).toBe('Later');
  expect(await latest()).toMatchObject({ subject: 'Later', status: 'accepted' });
});

test('the log clears itself, but for what still waits to go out', async () => {
  const log = () => org.records<{ id: string; subject: string }>('relay-message').all();
  await ada.sendRelay(receipt);
  await ada.sendRelay({
    ...receipt,
    subject: 'Next spring',
    scheduledAt: new Date(Date.now() + 90 * DAY).toISOString(),
  });
  expect(log().length).toBeGreaterThan(1);
  for (const days of [20, 12]) {
    passTime(days * DAY);
    doDueJobs(store);
  }
  expect(log().map(({ subject }) => subject)).toEqual(['Next spring']);
});

test('blocks made by hand are shown and removed, the others are neither', async () => {
  const byHand = { email: 'Sam@Shop.test', stream: 'both', reason: 'manual' } as const;
  suppress(org, 'lee@shop.test', 'campaigns', 'unsubscribed');
  await ada.addRelaySuppression(byHand);
  expect(await refusal(ada.addRelaySuppression({ ...byHand, email: 'sam@shop.test' }))).toContain('blocked already');
  const blocks = await ada.listRelaySuppressions();
  expect(blocks).toEqual(
    expect.arrayContaining([byHand, { email: 'l•••@shop.test', stream: 'campaigns', reason: 'unsubscribed' }]),
  );
  expect(await refusal(ada.sendRelay({ ...receipt, to: 'sam@shop.test' }))).toContain('is blocked');
  expect(await ada.sendRelay({ ...receipt, to: 'lee@shop.test' })).toMatchObject({ status: 'accepted' });
  expect(await refusal(ada.removeRelaySuppression({ email: 'lee@shop.test', stream: 'campaigns' }))).toContain('stay');
  await ada.removeRelaySuppression(byHand);
  await ada.sendRelay({ ...receipt, to: 'sam@shop.test' });
});

test('a webhook hears of messages, signed, and again until it listens', async () => {
  vi.stubEnv('QUORVANE_PRIVATE_CALLS', '1');
  let status = 500;
  const heard: { headers: IncomingHttpHeaders; body: string }[] = [];
  const receiver = createServer(async (request, response) => {
    let body = '';
    for await (const part of request) body += part;
    heard.push({ headers: request.headers, body });
    response.writeHead(status).end();
  });
  await new Promise<void>((done) => void receiver.listen(0, done));
  const url = `http://localhost:${(receiver.address() as AddressInfo).port}`;
  const { id: webhookId, secret } = await ada.createRelayWebhook(url);
  const waiting = () => org.records('web-delivery').all().length;
  const until = (calls: number, left: number) => expect.poll(() => [heard.length, waiting()]).toEqual([calls, left]);

  await ada.sendRelay({ ...receipt, sandbox: true });
  doDueJobs(store);
  await until(1, 1);
  doDueJobs(store); // The delivery pauses between its tries.
  for (let calls = 2; calls <= 6; calls++) {
    passTime(8 * HOUR);
    doDueJobs(store);
    await until(calls, 1);
  }
  passTime(8 * HOUR);
  doDueJobs(store); // The delivery was given up.
  status = 200;
  await ada.replayRelayWebhook(webhookId);
  doDueJobs(store);
  await until(7, 0);

  const [{ headers, body } = { headers: {}, body: '' }] = heard.slice(-1);
  const [, time, signature] = String(headers['x-quorvane-signature']).match(/^t=(\d+),v1=(\w+)$/) ?? [];
  const key = createHash('sha256').update(secret).digest('hex');
  expect(createHmac('sha256', key).update(`${time}.${body}`).digest('hex')).toBe(signature);
  expect(JSON.parse(body)).toMatchObject({ event: 'accepted', message: { recipient: 'kim@shop.test' } });

  await ada.patchRelayWebhook(webhookId, false);
  await ada.sendRelay({ ...receipt, sandbox: true });
  expect([waiting(), await refusal(ada.replayRelayWebhook(webhookId))]).toEqual([0, 'Switch this endpoint on first.']);
  receiver.close();
  vi.unstubAllEnvs();
});

test('another plan counts from next month, and a dedicated address is taken back only while it is asked for', async () => {
  expect(await ada.patchRelaySettings({ tierKey: 'growth' })).toMatchObject({
    relay_tier_key: 'growth',
    allowance: { tierKey: 'starter', selectedTierKey: 'growth', includedEmails: 3000 },
  });
  passTime(62 * DAY); // By then, all mail of this month is sent, and the next one has begun.
  const later = await signIn(server, 'ada@brass.test', 'a password');
  expect(await later.relayAllowance()).toMatchObject({ tierKey: 'growth', includedEmails: 50_000, usedEmails: 0 });
  passTime();
  const dedicated = async (dedicatedIp: boolean) =>
    (await later.patchRelaySettings({ dedicatedIp })).dedicated_ip_status;
  expect([await dedicated(true), await dedicated(false)]).toEqual(['requested', 'none']);
  changePool(org, { status: 'warming', warmupDay: 3 });
  expect(await refusal(dedicated(false))).toContain('in use already');
});

test('too many complaints pause Relay', async () => {
  const message = { subject: '', recipient: 'x@shop.test', sandbox: false, status: 'accepted' };
  const log = org.records<typeof message & { id: string; at: string }>('relay-message');
  for (let count = 0; count < 1000; count++) log.put({ ...message, id: `${count}`, at: new Date().toISOString() });
  for (const id of ['1', '2']) complain(org, id);
  expect((await ada.relaySettings()).relay_paused).toBe(false);
  for (const id of ['3', '4', '5']) complain(org, id);
  expect((await ada.relaySettings()).relay_paused).toBe(true);
});
