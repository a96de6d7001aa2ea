import { expect, test } from 'vitest';

import { HOUR, MINUTE } from '@/shared/basics/durations';

import { modulePeople } from '../core/access';
import { passTime } from '../core/clock';
import { users } from '../core/session';
import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const jun = await signIn(server, 'jun@wickford.test');
const theo = await signIn(server, 'theo@wickford.test');

const ask = (about = {}) =>
  nora.createSupportTicket({ subject: 'The dimmer hums', requesterEmail: 'Theo@wickford.test', ...about });
const keysIn = async (criteria: object) =>
  (await nora.listSupportTickets(criteria)).tickets.map(({ subject }) => subject);

test('a reply reaches the requester as mail, a note reaches nobody, and both stand on the ticket', async () => {
  const { id, key } = await ask({ requesterName: 'Theo Lindqvist' });
  await jun.addSupportComment(id, { body: 'Not before Friday!', isInternal: true });
  const unanswered = await nora.getSupportTicket(id);
  expect([unanswered.status, unanswered.firstResponseAt]).toEqual(['new', null]);

  await jun.addSupportComment(id, { body: 'Try <b> & see https://wickford.test/a?b=1&c=2.\nJun' });
  const [mail, before] = (await theo.listMail('inbox')).messages;
  expect(mail).toMatchObject({ subject: `Re: [${key}] The dimmer hums`, from: { email: 'jun@wickford.test' } });
  expect(before?.snippet).not.toContain('Friday');
  expect((await theo.getMail(mail?.id ?? '')).body).toContain(
    'Try &lt;b&gt; &amp; see <a href="https://wickford.test/a?b=1&amp;c=2">https://wickford.test/a?b=1&amp;c=2</a>.',
  );

  const ticket = await nora.getSupportTicket(id);
  expect(ticket.comments.map(({ authorName, isInternal }) => [authorName, isInternal])).toEqual([
    ['Jun Takeda', true],
    ['Jun Takeda', false],
  ]);
  expect(ticket).toMatchObject({ status: 'open', requester: { name: 'Theo Lindqvist' }, slaBreached: false });
  expect(ticket.requester.userId).toBe((await theo.me()).id);
  expect(ticket.firstResponseAt).toBe(ticket.comments[1]?.createdAt);
});

test('a reply that cannot go out is not taken for sent', async () => {
  const replyTo = async (requesterEmail: string) => {
    const { id } = await ask({ requesterEmail });
    const { replyFault = 'accepted' } = await jun.getSupportTicket(id); // The reason is known before a word is written.
    const answer = await refusal(jun.addSupportComment(id, { body: 'Hello' }));
    expect(replyFault).toBe(answer);
    return [answer, (await nora.getSupportTicket(id)).comments.length];
  };
  expect(await replyTo('thea@wickford.test')).toEqual(['There is no mailbox thea@wickford.test.', 0]);
  expect(await replyTo('old@gone.invalid')).toEqual(['old@gone.invalid cannot be reached, so nothing goes out.', 0]);
  await nora.adminUpdateRole('member', { permissions: [] });
  const { refusals } = await jun.me();
  expect(refusals?.['mail.outside']).toContain('“Write to people outside');
  expect(await replyTo('ida@harbour.test')).toEqual([refusals?.['mail.outside'], 0]);
  await nora.adminUpdateRole('member', { permissions: ['mail.outside'] });
  expect(await replyTo('ida@harbour.test')).toEqual(['accepted', 1]);
});

test('a ticket is late when its hours are over, and urgent from the moment it becomes urgent', async () => {
  const { id, createdAt, slaFirstResponseDueAt } = await ask();
  const hoursTo = (time?: string | null) => Math.round((Date.parse(time ?? '') - Date.parse(createdAt)) / HOUR);
  expect(hoursTo(slaFirstResponseDueAt)).toBe(8);
  const after = async (hours: number, changes: object) => {
    passTime(hours * HOUR);
    const ticket = await nora.updateSupportTicket(id, changes);
    return [hoursTo(ticket.slaFirstResponseDueAt), hoursTo(ticket.slaResolveDueAt), ticket.slaBreached];
  };
  expect(await after(5, { priority: 'urgent' })).toEqual([6, 13, false]);
  expect(await after(2, { tags: ['dimmer'] })).toEqual([6, 13, true]);
  expect(await after(0, { priority: 'low' })).toEqual([24, 168, false]);
});

test('a solved ticket remembers since when, until it is opened again', async () => {
  const { id } = await ask();
  const solved = await nora.updateSupportTicket(id, { status: 'solved' });
  passTime(HOUR);
  expect((await nora.updateSupportTicket(id, { status: 'closed' })).solvedAt).toBe(solved.solvedAt);
  expect((await nora.updateSupportTicket(id, { status: 'pending' })).solvedAt).toBeNull();
});

test('the hours of a solved ticket stand still, so that whoever opens it again by mistake makes nothing late', async () => {
  const { id } = await ask();
  const change = async (hours: number, status: 'open' | 'solved') => {
    passTime(hours * HOUR);
    return (await nora.updateSupportTicket(id, { status })).slaBreached;
  };
  const solved = await change(5, 'solved');
  const { avgResolveMinutes } = await nora.supportReport();
  expect([solved, await change(500, 'open'), await change(0, 'solved')]).toEqual([false, false, false]);
  expect((await nora.supportReport()).avgResolveMinutes).toBe(avgResolveMinutes);
  expect([await change(500, 'open'), await change(4, 'open'), await change(500, 'solved')]).toEqual([
    false,
    true,
    true,
  ]);
});

test('whoever was helped without a reply, and is written to afterwards, had no late reply', async () => {
  const { id } = await ask();
  await nora.updateSupportTicket(id, { status: 'solved' });
  passTime(500 * HOUR);
  await nora.addSupportComment(id, { body: 'Does it still shine?' });
  expect(await nora.updateSupportTicket(id, { status: 'open' })).toMatchObject({ slaBreached: false });
});

test('queues hold what their names say, the first reply that is due before all others', async () => {
  const me = (await nora.me()).id;
  for (const [subject, changes] of Object.entries({
    'Lamp A': { priority: 'low' },
    'Lamp B': { priority: 'urgent' },
    'Lamp C': { status: 'pending', assigneeId: me },
    'Lamp D': { status: 'closed', assigneeId: me },
  } as const)) {
    const { id } = await ask({ subject, requesterEmail: 'Queue@lumen.test' });
    await nora.updateSupportTicket(id, changes);
  }
  const requesterEmail = 'queue@LUMEN.test';
  const queues = { open: 'BCA', mine: 'C', unassigned: 'BA', pending: 'C', solved: 'D', all: 'BCAD' };
  for (const [queue, lamps] of Object.entries(queues))
    expect([queue, (await keysIn({ queue, requesterEmail })).join('')]).toEqual([
      queue,
      [...lamps].map((lamp) => `Lamp ${lamp}`).join(''),
    ]);
  expect(await keysIn({ q: 'queue lam', statuses: 'closed,solved' })).toEqual(['Lamp D']);
});

test('rules sort tickets however they come in, one after the other, and only while they are on', async () => {
  const { id: ruleId } = await nora.createSupportAutomation({
    name: 'Triage new tickets',
    onEvent: 'both',
    conditions: { unassigned: true },
    actions: { setPriority: 'high', addTags: ['auto'] },
  });
  await nora.createSupportAutomation({
    name: 'High ones are open',
    conditions: { priority: 'high' },
    actions: { setStatus: 'open', addTags: ['auto', 'seen'] },
  });
  const ticket = await ask({ tags: ['dimmer'] });
  expect(ticket).toMatchObject({ priority: 'high', status: 'open', tags: ['dimmer', 'auto', 'seen'] });
  expect(Date.parse(ticket.slaFirstResponseDueAt ?? '') - Date.parse(ticket.createdAt)).toBe(4 * HOUR);
  const urgent = await ask({ priority: 'urgent' });
  expect(urgent.priority).toBe('urgent');
  expect(await nora.updateSupportTicket(urgent.id, { tags: [] })).toMatchObject({ priority: 'urgent' });

  await nora.updateSupportAutomation(ruleId, { enabled: false });
  const { id, ...quiet } = await ask();
  expect(quiet).toMatchObject({ priority: 'normal', status: 'new', tags: [] });
  expect(await nora.updateSupportTicket(id, { priority: 'high' })).toMatchObject({ status: 'open' });
  for (const rule of await nora.listSupportAutomations()) await nora.deleteSupportAutomation(rule.id);
});

test('whoever is assigned to a module that is switched off reads just that', async () => {
  await nora.adminSetModule('support', false);
  const refusals = [nora.listSupportTickets({ queue: 'open', order: 'due' }), nora.listSupportKb()].map(refusal);
  for (const words of await Promise.all(refusals)) expect(words).toContain('Help Desk is switched off.');
  await nora.adminSetModule('support', true);
});

test('a text that is too long is called as on the screen where it was written', async () => {
  const { id } = await ask({});
  const body = 'x'.repeat(200_001);
  const refusals = await Promise.all([
    refusal(nora.addSupportComment(id, { body })),
    refusal(nora.createSupportMacro({ name: 'Ask', body })),
    refusal(nora.createSupportKb({ title: 'Lamps', body })),
  ]);
  expect(refusals.map((words) => words.split(':')[0])).toEqual(['Message', 'Reply', 'Body']);
});

test('a macro posts its reply and changes what it says, and nothing else', async () => {
  const { id } = await ask({ priority: 'low', tags: ['dimmer'] });
  const macro = await nora.createSupportMacro({
    name: 'Ask',
    body: 'Which lamp?',
    setStatus: 'pending',
    addTags: ['asked'],
  });
  await jun.applySupportMacro(id, { macroId: macro.id });
  const ticket = await nora.getSupportTicket(id);
  expect(ticket).toMatchObject({ status: 'pending', priority: 'low', tags: ['dimmer', 'asked'] });
  expect(ticket.comments).toMatchObject([{ body: 'Which lamp?', isInternal: false, authorName: 'Jun Takeda' }]);
  expect((await theo.listMail('inbox')).messages[0]?.snippet).toBe('Which lamp?');

  await nora.deleteSupportMacro(macro.id);
  expect(await refusal(jun.applySupportMacro(id, { macroId: macro.id }))).toBe('This macro no longer exists.');
});

test('each further word finds fewer articles, one too many those that hold the others, and an edit keeps what it does not name', async () => {
  const { id } = await nora.createSupportKb({ title: 'Lamps at sea', body: 'Salt eats brass.', tags: ['HD-9'] });
  const found = async (criteria: object) => (await nora.listSupportKb(criteria)).total;
  const [one, both] = [await found({ q: 'lamp' }), await found({ q: 'lamp sea' })];
  expect([one > both, both, await found({ q: 'moon' })]).toEqual([true, 1, 0]);
  const [answer] = (await nora.listSupportKb({ q: 'Does a lamp like the sea and the moon?' })).articles;
  expect(answer).toMatchObject({ title: 'Lamps at sea', published: false, category: null });
  await nora.updateSupportKb(id, { published: true });
  expect(await nora.getSupportKb(id)).toMatchObject({ body: 'Salt eats brass.', published: true, tags: ['HD-9'] });
  expect((await nora.listSupportKb({ published: false, q: 'salt' })).articles).toEqual([]);
  await nora.deleteSupportKb(id);
  expect(await refusal(nora.getSupportKb(id))).toBe('This article no longer exists.');
});

test('a draft for a reply is taken from a published article, never from another one', async () => {
  const draftFor = async (subject: string) =>
    (await nora.supportAiAssist((await ask({ subject, requesterName: ' Ida Holm ' })).id)).suggestedReply;
  const draft = await draftFor('Which bulb does it take?');
  expect(draft).toMatch(/^Hello Ida,\n/);
  expect(draft).toContain('Harbour pendant: E27');
  expect(draft).toMatch(/Nora Wickford$/);
  for (const subject of ['Scratches in the brass', 'Bulb prices for hotels in Spain'])
    expect(await draftFor(subject)).toContain('I am looking into it');
  const body = `${'Undo the screw. '.repeat(200)}Before that, switch the power off.`;
  await nora.createSupportKb({ title: 'Replace the flex', body, published: true });
  expect(await draftFor('How do I replace the flex?')).toContain('switch the power off');
});

test('others who look at a ticket are named for two minutes', async () => {
  const { id } = await ask();
  expect(await jun.supportTicketViewing(id)).toEqual({ viewers: [] });
  expect(await nora.supportTicketViewing(id)).toEqual({ viewers: [{ name: 'Jun Takeda' }] });
  passTime(3 * MINUTE);
  expect(await nora.supportTicketViewing(id)).toEqual({ viewers: [] });
});

test('a ticket takes one score, which the team and the report see while there is the ticket', async () => {
  const before = await nora.supportReport();
  const { id } = await ask({ subject: '<i>Glass</i>', requesterEmail: 'ida@harbour.test', requesterName: 'Ida' });
  const { urlPath } = await nora.supportCsatLink(id);
  const page = await (await fetch(server.origin + urlPath)).text();
  expect(page).toContain('&lt;i&gt;Glass&lt;/i&gt;');
  expect(page).not.toContain('<script');

  const answer = (fields: Record<string, string>, path = urlPath) =>
    fetch(server.origin + path, { method: 'POST', body: new URLSearchParams(fields) });
  expect((await answer({ score: '6' })).status).toBe(400);
  const lines = Array(300).fill('Slow.'); // A browser counts each line break once, and sends it as two characters.
  const comment = lines.join('\r\n');
  expect(await (await answer({ score: '2', comment })).text()).toContain('Thank you');
  expect((await answer({ score: '2', comment })).status).toBe(200); // Tapped twice.
  expect(await (await answer({ score: '5' })).text()).toContain('this answer was not kept');
  expect(await refusal(nora.supportCsatLink(id))).toBe('This ticket has been rated already: 2 out of 5.');
  expect((await nora.getSupportTicket(id)).comments).toMatchObject([
    { authorName: 'Ida', isInternal: true, body: `Rated our help 2 out of 5.\n\n${lines.join('\n')}` },
  ]);
  const { csatCount, csatAverage } = await nora.supportReport();
  expect([before.csatCount, before.csatAverage]).toEqual([2, 4.5]);
  expect([csatCount, csatAverage]).toEqual([3, 3.7]);

  const statusOf = async () => (await fetch(server.origin + urlPath)).status;
  await nora.adminSetModule('support', false);
  expect(await statusOf()).toBe(404);
  await nora.adminSetModule('support', true);
  expect(await statusOf()).toBe(200);
  await nora.deleteSupportTicket(id);
  expect(await statusOf()).toBe(404);
  expect((await nora.supportReport()).csatCount).toBe(before.csatCount);
});

test('the report counts what is open, who has it, and how long people wait', async () => {
  const [report, { total }] = [await nora.supportReport(), await nora.listSupportTickets({ queue: 'open' })];
  expect(report).toMatchObject({ openCount: total, totalTickets: total + report.solvedCount });
  expect(report.agentWorkload.map(({ name }) => name)).toContain('Jun Takeda');
  expect(Number.isInteger(report.avgFirstResponseMinutes)).toBe(true);
});

test('tickets of somebody who has left belong to nobody, and nobody can be given one who is not here', async () => {
  const guest = users(server.org).put({
    id: crypto.randomUUID(),
    email: 'guest@wickford.test',
    roles: [],
    orgId: '',
    isPlatform: false,
  });
  const leftBehind = () => ask({ subject: 'Left behind', assigneeId: guest.id });
  expect(await refusal(leftBehind())).toContain('is not assigned to Help Desk');
  const { userIds } = modulePeople(server.org).need('support', '');
  modulePeople(server.org).put({ id: 'support', userIds: [...userIds, guest.id] });
  const { id } = await leftBehind();
  expect(await keysIn({ queue: 'unassigned' })).not.toContain('Left behind');
  users(server.org).put({ ...guest, status: 'disabled' });
  expect(await keysIn({ queue: 'unassigned' })).toContain('Left behind');
  users(server.org).remove(guest.id);
  expect(await keysIn({ queue: 'unassigned' })).toContain('Left behind');
  expect(await refusal(nora.updateSupportTicket(id, { assigneeId: guest.id }))).toBe(
    'This person is no longer in your organization.',
  );
});

test('of all colleagues, those are offered who can be given a ticket', async () => {
  const { id } = await ask();
  const isTaken = async (assigneeId: string) =>
    (await refusal(nora.updateSupportTicket(id, { assigneeId }))) === 'accepted';
  const offered = (await nora.listDirectoryMembers({ module: 'support' })).map((person) => person.id);
  const everybody = await nora.listDirectoryMembers();
  expect(everybody.length).toBeGreaterThan(offered.length);
  for (const person of everybody)
    expect([person.email, await isTaken(person.id)]).toEqual([person.email, offered.includes(person.id)]);
});

test('who has no part in the help desk sees their own tickets and nothing more', async () => {
  const { id } = await ask();
  const { tickets } = await theo.listSupportTickets({ queue: 'all', limit: 200 });
  expect(new Set(tickets.map(({ requester }) => requester.email.toLowerCase()))).toEqual(
    new Set(['theo@wickford.test']),
  );
  expect(await refusal(theo.getSupportTicket(id))).toContain('You are not assigned to Help Desk.');
});
